// The club's season in the Talmira League: the next match or, after the season, the final rank and reward
#include "core/Format.h"
#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Fixture.h"
#include "features/arena/Grade.h"
#include "features/arena/SeasonResult.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/requests/Arena.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"

namespace club::arena {
namespace {

// ---- The next match ----

struct Race {
  Value reply, match = reply["race"];

  bool isDrawn() const { return match.size() > 0; }
  bool isFinal() const { return match["gameStage"] == "final"; }
  Value home() const { return homeClub(match); }
  Value away() const { return awayClub(match); }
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

  void initView(const Value& race, const Value& id) {
    logo->initView(race["brief"][id]["logo"]);
    name->setUserText(race["brief"][id]["name"]);
    power->set(race["power"][id]["power"]);
    badge->initView(gradeForScore(race["stage"][id]["score"].num()));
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
  Ui<Node> showArea{this, "showArea"};
  Ui<ZoneSign> zone{showArea, "zone"};
  Ui<Node> isMatchGoonArea{showArea, "isMatchGoonArea"};
  Ui<Node> teamArea{showArea, "teamArea"};
  Ui<Text> matchTitle{teamArea, "matchTitle"}, matchTime{teamArea, "matchTime"};
  Ui<TeamCard> home{teamArea, "homeTeamView"}, away{teamArea, "visitTeamView"};
  Ui<VmButton> btnOtherFormation{teamArea, "btnOtherFormation"},
      btnCourtTechnology{teamArea, "btnCourtTechnology"};
  Ui<SeasonResult> result{showArea, "rewardArea"};

  void showRace(const Race& race) {
    matchTitle->set(race.title());
    matchTime->set(trans("match_time", formatTimestamp("calendar_time3", race.reply["time"]["time"])));
    home->initView(race.reply, race.home()["id"]);
    away->initView(race.reply, race.away()["id"]);
  }
};

struct ScheduleCtrl : CtrlOf<ScheduleView> {
  std::string zone;
  bool showsOwnMatches = false;
  Race race;
  bool isKnown = false;

  ScheduleCtrl() { opensIfRequestFails = true; }
  Task<> aheadRequest() override {
    std::tie(zone, showsOwnMatches) = Schedule.read(args);
    co_await loadClubs();
    if (Season().isRunning()) race = Race{(co_await req::arenaRaceInfo()).val};
    isKnown = true;
  }

  void init() override {
    view->btnRule->onClick([] { go(ArenaRules); });
    view->btnReward->onClick([this] {
      if (isValid()) go(SeasonRewards, zone);
    });
    view->btnSchedule->onClick([this] {
      if (isValid()) go(Competition, tabOfNow(), zone);
    });
    view->btnMyFormation->onClick([this] { go(EditArenaTeam, zone); });
    view->btnOtherFormation->onClick([this] {
      const Value sid = race.reply["brief"][race.rival()]["sid"];
      go(ShowRival, race.rival(), sid, zone, isOtherServer(sid));
    });
    view->btnCourt->onClick([] { go(MatchSettings, "Arena"); });
    view->btnCourtTechnology->onClick([this] { run(showGrounds()); });
    view->result->btnReward->onClick([this] { run(collectOrLeave()); });
  }

  void refresh() override {
    const Season season;
    const bool isOver = season.isOver(), isNext = !isOver && race.isDrawn();
    view->showArea->show(isKnown && (season.isRunning() || isOver));
    view->zone->initView(findZone(zone));
    view->isMatchGoonArea->show(!isOver && !isNext);
    view->teamArea->show(isNext);
    view->result->show(isOver);
    if (isNext) view->showRace(race);
    if (isOver) view->result->initView(findZone(zone));
    view->animator->play(isOver   ? "ArenaScheduleRewardEntryAnimation"
                         : isNext ? "ArenaScheduleTeamEntryAnimation"
                                  : "ArenaScheduleTeamMatchingEntryAnimation");
  }

  void onEnterScene() override {
    whileShown.on(ArenaChanged, [this] { view->result->follow(); });
    const bool isReturning = getLoadType() == LoadType::Pop;
    if (showsOwnMatches && !isReturning && isKnown && Season().isRunning()) whileShown.run(showOwnMatches());
  }

  bool onBack() override {
    run([this]() -> Task<> {
      const InputLock leaving{this};
      co_await view->animator->play(Season().isOver() ? "ArenaScheduleRewardLeaveAnimation"
                                                      : "ArenaScheduleTeamLeaveAnimation");
      change(Arena);
    });
    return true;
  }

  static Task<> showOwnMatches() {
    const Reply board = co_await req::playerArenaScheduleBoard();
    if (!board.success) co_return;
    if (const Value matches = matchesIn(board.val); matches.size() > 0) go(OwnMatches, matches);
  }

  static bool isValid() {
    const bool valid = Season().canReplayMatches();
    if (!valid) showToast("data_not_valid");
    return valid;
  }
  std::string tabOfNow() const {
    return Season().isOver() || race.match["gameStage"] == "group" ? "groups" : "matches";
  }

  // The final is played on neutral ground.
  Task<> showGrounds() {
    const Value home = race.home();
    if (race.isFinal()) {
      go(MatchCourt, Value(), race.isOwnHome(), true);
    } else if (race.isOwnHome()) {
      if (co_await loadGrounds()) go(MatchCourt, CourtBuildModel().data, true);
    } else {
      const Reply grounds = co_await req::arenaViewMatchTech(home["id"], home["sid"]);
      if (grounds.success) go(MatchCourt, grounds.val, false);
    }
  }

  static Task<> collectOrLeave() {
    if (!Season().hasCollectedReward()) {
      co_await req::arenaReceiveReward();
      co_return;
    }
    const Reply left = co_await req::arenaQuit();
    if (left.success) change(Arena);
  }
};
SCREEN(Schedule, ScheduleCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaSchedule.prefab");

LABELS({"visitTeamView", "visitors"}, {"ArenaScheduleCtrl", "Talmira League"},
       {"btnCourtTechnology", "pitch and weather"}, {"ArenaSchedule/showArea", ""},
       {"ArenaSchedule/teamArea", "next match"}, {"ArenaSchedule/badge", "grade"},
       {"btnMyFormation", "your line-up"}, {"btnOtherFormation", "opponent's line-up"});

ROLES({"ArenaSchedule/btnMyFormation", mainActionRole}, {"ArenaSchedule/teamArea", subjectRole});

ICON_LABELS({"isMatchGoonArea", "Waiting for the draw."});

}  // namespace
}  // namespace club::arena
