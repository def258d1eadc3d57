// Shows the club's next match in the Talmira League, or the season's result.
#include "core/Format.h"
#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "features/arena/Grade.h"
#include "features/arena/SeasonResult.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"

namespace club::arena {
namespace {

constexpr double secondsBetweenUpdates = 10;

// ---- The next match ----

struct NextMatch {
  Value reply, match = reply["race"];

  bool exists() const { return match.size() > 0; }
  bool isFinal() const { return match["gameStage"] == "final"; }
  Value home() const { return homeSide(match); }
  Value away() const { return awaySide(match); }
  bool isOwnHome() const { return home()["id"] == PlayerInfoModel().getID(); }
  Value rival() const { return (isOwnHome() ? away() : home())["id"]; }

  std::string title() const {
    const int number = match["stageOrder"].toint() + 1, group = match["groupOrder"].toint();
    if (group < 1 || group > static_cast<int>(std::size(groupLabels)))
      return matchName(match["gameStage"], number);
    return trans("next_match_title", groupLabels[group - 1], trans(match["gameStage"].text()), number);
  }
};

struct TeamCard : View {
  Ui<CrestView> logo{this, "teamLogo"};
  Ui<Text> name{this, "teamName"}, power{this, "power"};
  Ui<GradeBadge> badge{this, "badge"};

  void initView(const Value& reply, const Value& id) {
    logo->initView(reply["brief"][id]["logo"]);
    name->setUserText(reply["brief"][id]["name"]);
    power->set(reply["power"][id]["power"]);
    badge->initView(gradeForScore(reply["stage"][id]["score"].num()));
  }
};

// ---- The screen ----

struct ScheduleView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<Animator> animator{this, "animator",
                        Clips{{"ArenaScheduleTeamMatchingEntryAnimation", 0.5},
                              {"ArenaScheduleTeamEntryAnimation", 0.5},
                              {"ArenaScheduleRewardEntryAnimation", 0.5},
                              {"ArenaScheduleTeamLeaveAnimation", 0.3},
                              {"ArenaScheduleRewardLeaveAnimation", 0.3}}};
  Ui<VmButton> btnRule{this, "btnRule"}, btnReward{this, "btnReward"}, btnSchedule{this, "btnSchedule"},
      btnMyFormation{this, "btnMyFormation"}, btnCourt{this, "btnCourt"};
  Ui<Node> nextStep{btnMyFormation, "nextStep"};
  Ui<Node> showArea{this, "showArea"};
  Ui<ZoneSign> zone{showArea, "zone"};
  Ui<Node> isMatchGoonArea{showArea, "isMatchGoonArea"};
  Ui<Node> teamArea{showArea, "teamArea"};
  Ui<Text> matchTitle{teamArea, "matchTitle"}, matchTime{teamArea, "matchTime"};
  Ui<TerminalLabel> autoPlay{teamArea,
                             "Your team plays by itself. See \"all matches\" for results and videos."};
  Ui<TeamCard> home{teamArea, "homeTeamView"}, away{teamArea, "visitTeamView"};
  Ui<VmButton> btnOtherFormation{teamArea, "btnOtherFormation"},
      btnCourtTechnology{teamArea, "btnCourtTechnology"};
  Ui<SeasonResult> result{showArea, "rewardArea"};

  void showNextMatch(const NextMatch& nextMatch) {
    matchTitle->set(nextMatch.title());
    matchTime->set(trans("match_time", formatTimestamp("calendar_time3", nextMatch.reply["time"]["time"])));
    home->initView(nextMatch.reply, nextMatch.home()["id"]);
    away->initView(nextMatch.reply, nextMatch.away()["id"]);
  }
};

struct ScheduleCtrl : CtrlOf<ScheduleView> {
  std::string zone;
  bool showsOwnMatches = false;
  NextMatch nextMatch;
  bool hasLoaded = false;

  ScheduleCtrl() { opensIfRequestFails = true; }
  Task<> requestData() override {
    std::tie(zone, showsOwnMatches) = Schedule.read(args);
    co_await ensureClubsAndCalendarLoaded();
    if (Season().isRunning()) nextMatch = NextMatch{(co_await arenaRaceInfo()).val};
    hasLoaded = true;
  }

  void init() override {
    view->btnRule->onClick([] { go(ArenaRules); });
    view->btnReward->onClick([this] {
      if (requireValidData()) go(SeasonRewards, zone);
    });
    view->btnSchedule->onClick([this] {
      if (requireValidData()) go(Competition, currentTab(), zone);
    });
    view->btnMyFormation->onClick([this] { go(EditArenaTeam, zone); });
    view->btnOtherFormation->onClick([this] {
      const Value sid = nextMatch.reply["brief"][nextMatch.rival()]["sid"];
      go(ShowRival, nextMatch.rival(), sid, zone, isOtherServer(sid));
    });
    view->btnCourt->onClick([] { go(MatchSettings, "Arena"); });
    view->btnCourtTechnology->onClick([this] { run(showGrounds()); });
    view->result->btnReward->onClick([this] { run(collectOrLeave()); });
  }

  void refresh() override {
    const Season season;
    const bool isOver = season.isOver(), hasNextMatch = !isOver && nextMatch.exists();
    view->showArea->show(hasLoaded && (season.isRunning() || isOver));
    view->zone->initView(findZone(zone));
    view->isMatchGoonArea->show(!isOver && !hasNextMatch);
    view->teamArea->show(hasNextMatch);
    view->result->show(isOver);
    view->nextStep->show(!isOver);
    if (hasNextMatch) view->showNextMatch(nextMatch);
    if (isOver) view->result->initView(findZone(zone));
    view->animator->play(isOver         ? "ArenaScheduleRewardEntryAnimation"
                         : hasNextMatch ? "ArenaScheduleTeamEntryAnimation"
                                        : "ArenaScheduleTeamMatchingEntryAnimation");
  }

  void onEnterScene() override {
    whileShown.on(ArenaChanged, [this] { view->result->animateIfCollected(); });
    if (!hasLoaded || !Season().isRunning()) return;
    const bool isReturning = getLoadType() == LoadType::Pop;
    if (showsOwnMatches && !isReturning) whileShown.run(showOwnMatches());
    whileShown.run(poll(
        secondsBetweenUpdates, [] { return arenaInfo(); },
        [this, shownMatch = Season().record["gameOrder"]](const Value&) {
          if (Season().record["gameOrder"] != shownMatch) reloadData();
        }));
  }

  bool onBack() override {
    run([this]() -> Task<> {
      const ClickLock leaving{this};
      co_await view->animator->play(Season().isOver() ? "ArenaScheduleRewardLeaveAnimation"
                                                      : "ArenaScheduleTeamLeaveAnimation");
      change(Arena);
    });
    return true;
  }

  static Task<> showOwnMatches() {
    const Reply board = co_await playerArenaScheduleBoard();
    if (!board.success) co_return;
    if (const Value matches = matchesIn(board.val); matches.size() > 0) go(OwnMatches, matches);
  }

  static bool requireValidData() {
    const bool isValid = Season().canViewResults();
    if (!isValid) showToast("data_not_valid");
    return isValid;
  }
  std::string currentTab() const {
    return Season().isOver() || nextMatch.match["gameStage"] == "group" ? "groups" : "matches";
  }

  // The final is played on neutral ground.
  Task<> showGrounds() {
    const Value home = nextMatch.home();
    if (nextMatch.isFinal()) {
      go(MatchCourt, Value(), nextMatch.isOwnHome(), true);
    } else if (nextMatch.isOwnHome()) {
      if (co_await ensureGroundsLoaded()) go(MatchCourt, CourtBuildModel().data, true);
    } else {
      const Reply grounds = co_await arenaViewMatchTech(home["id"], home["sid"]);
      if (grounds.success) go(MatchCourt, grounds.val, false);
    }
  }

  static Task<> collectOrLeave() {
    if (!Season().hasCollectedReward()) {
      co_await arenaReceiveReward();
      co_return;
    }
    const Reply reply = co_await arenaQuit();
    if (reply.success) change(Arena);
  }
};
SCREEN(Schedule, ScheduleCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaSchedule.prefab");

LABELS({"visitTeamView", "visitors"}, {"ArenaScheduleCtrl", "Talmira League"},
       {"btnCourtTechnology", "pitch and weather"}, {"ArenaSchedule/showArea", ""},
       {"ArenaSchedule/teamArea", "next match"}, {"ArenaSchedule/badge", "grade"},
       {"btnMyFormation", "your line-up"}, {"btnOtherFormation", "opponent's line-up"},
       {"ArenaSchedule/btnCourt", "grounds"}, {"ArenaSchedule/btnSchedule", "all matches"});

ROLES({"btnMyFormation/nextStep", mainActionRole}, {"ArenaSchedule/teamArea", mainActionSubjectRole},
      {"ArenaSchedule/rewardArea", mainActionSubjectRole});

ICON_LABELS({"isMatchGoonArea", "Waiting for the draw."}, {"btnMyFormation/nextStep", ""});

}  // namespace
}  // namespace club::arena
