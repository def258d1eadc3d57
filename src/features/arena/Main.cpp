// The Talmira League's main screen, where the player signs up for a warzone
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Grade.h"
#include "game/Dimmed.h"
#include "game/Screens.h"
#include "game/card/CardModel.h"
#include "game/redDot/RedDot.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Durations.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"

namespace club::arena {
namespace {

constexpr const char* signUpEndTime = "21:55";  // only texts in other languages mention it
constexpr Color greyTextColor = rgb(152, 152, 152);

std::string clock(double secondsLeft) { return formatTimeClock(secondsLeft, secondsPerHour); }

// ---- A card ----

enum class CardState { Open, Signed, Playing, Occupied };

CardState stateOf(const Zone& zone) {
  const Season season;
  if (season.isInGroup()) return season.playsIn(zone) ? CardState::Playing : CardState::Occupied;
  if (season.hasSignedUp()) return season.hasSignedUpFor(zone) ? CardState::Signed : CardState::Occupied;
  return CardState::Open;
}

// The page suggests the first warzone in which most of the player's starters may play.
bool isSuggestedZone(const Zone& zone) {
  const Value starters = PlayerTeamsModel().getCurrentTeam()["init"];
  const auto admitsMost = [&](const Zone& each) {
    size_t count = 0;
    for (const auto& [position, pcid] : starters.entries())
      count += CardModel::owned(pcid).getCardQuality() <= each.maxCardQuality;
    return 2 * count >= starters.size();
  };
  return std::ranges::find_if(zones, admitsMost) == &zone;
}

// In the order of `CardState`
constexpr const char* stateTexts[] = {"regist", "regist_cancel", "enter", "regist"};

struct ZoneCard : View {
  explicit ZoneCard(const Zone& shownZone) : zone(shownZone) { board->hide(); }

  const Zone& zone;
  Ui<VmButton> btnState{this, "btnState"}, btnStage{this, "btnStage"};
  Ui<GradeIcon> teamIcon{this, "teamIcon", PictureSize::Large};
  Ui<Text> minStage{this, "minStage"}, arenaName{this, "arenaName"};
  Ui<TerminalOnlyText> gradeOrder{this, "gradeOrder"}, condition{this, "condition"};
  Ui<RedDot> redPoint{this, "redPoint",
                      [this] { return ReqEventModel::getInfo("arenaZone").num() == zone.number; }};
  Ui<Image> stateImage{btnState, "stateImage"};
  Ui<Text> stateText{btnState, "stateText"};
  Ui<Node> nextStep{btnState, "nextStep"};
  Ui<TerminalLabel> opensLater{btnState, "(after this season)"},
      opensAfterWithdrawal{btnState, "(withdraw from the other warzone first)"};
  Ui<Node> matchSign{this, "matchSign"}, allotSign{this, "allotSign"};
  Ui<Text> allotTime{allotSign, "allotTime"};

  Ui<Animator> board{
      this, "board",
      Clips{{"ArenaStageButtonClickAnimation", 0.3}, {"ArenaStageButtonClickAnimation2", 0.3}}};
  Ui<VmButton> btnFormation{board, "btnFormation"};
  Ui<TerminalLabel> nextMatch{board, "Next match:"};
  Ui<Text> matchText{board, "matchText"};

  void initView(const Season& season) {
    const TournamentRecord record = season.recordIn(zone);
    const Grade grade = gradeForScore(record.score());
    teamIcon->initView(grade);
    minStage->set(grade.numberInName);
    arenaName->set(grade.name());
    const int highestStage = gradeForScore(HUGE_VAL).stage;
    gradeOrder->set(record.seasonCount() == 0
                        ? trans("arena_grade_first", grade.name())
                        : trans("arena_grade_order", grade.name(), grade.stage, highestStage));
    const CardState state = stateOf(zone);
    const bool isSuggested = state == CardState::Open && isSuggestedZone(zone);
    const std::string maximumQuality = trans("arena_" + std::string(zone.key) + "_condition");
    condition->set(isSuggested ? trans("arena_condition_suitable", maximumQuality) : maximumQuality);
    const bool isOccupied = state == CardState::Occupied;
    opensLater->show(isOccupied && season.isInGroup());
    opensAfterWithdrawal->show(isOccupied && !season.isInGroup());
    stateText->set(trans(stateTexts[static_cast<size_t>(state)]));
    stateText->color = isOccupied ? greyTextColor : Color{};
    stateImage->color = isOccupied ? dimmed : Color{};
    nextStep->show(isSuggested || state == CardState::Playing);
    matchSign->show(state == CardState::Playing);
    allotSign->show(state == CardState::Signed);
    showBoard(state == CardState::Signed || state == CardState::Playing);
    nextMatch->show(state == CardState::Playing && season.hasNextMatch());
    matchText->set(state == CardState::Playing ? matchTextOf(season) : "");
  }

  void showBoard(bool isVisible) {
    board->show(isVisible);
    const bool isLeft = zone.number % 2 == 1;
    if (isVisible) board->play(isLeft ? "ArenaStageButtonClickAnimation2" : "ArenaStageButtonClickAnimation");
  }

  static std::string matchTextOf(const Season& season) {
    if (season.canCollectReward()) return trans("arena_match_tip1");
    if (season.hasCollectedReward()) return trans("arena_match_tip2");
    if (!season.isRunning()) return "";
    const Value next = season.nextMatch();
    return next.isAbsent() ? trans("arena_be_match")
                           : matchName(next["gameStage"], next["stageOrder"].toint() + 1);
  }
};

// ---- The screen ----

struct ArenaView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<Node> purpose{this, "purpose"};
  Ui<TerminalLabel> purposeText{
      purpose, "In each warzone, 32 clubs play for medals and higher grades. You can enter one."};
  Ui<ZoneCard> cards[std::size(zones)]{{this, zones[0].key, zones[0]},
                                       {this, zones[1].key, zones[1]},
                                       {this, zones[2].key, zones[2]},
                                       {this, zones[3].key, zones[3]}};
  Ui<VmButton> btnRule{this, "btnRule"}, btnRank{this, "btnRank"}, btnStories{this, "btnStories"},
      btnStore{this, "btnStore"}, btnHonor{this, "btnHonor"};
  Ui<RedDot> honorRedPoint{btnHonor, "honorRedPoint", AnyWaiting{"arenaHonor"}};
};

struct ArenaCtrl : CtrlOf<ArenaView> {
  TaskHandle drawCountdown, matchCountdown;

  ArenaCtrl() { opensIfRequestFails = Season().data.isRecord(); }
  Task<> requestData() override { co_await arenaInfo(); }

  void init() override {
    for (const auto& card : view->cards) {
      const Zone& zone = card->zone;
      card->btnStage->onClickIf([board = &*card->board] { return !board->isShown(); },
                                [this, &zone] {
                                  for (const auto& each : view->cards) each->showBoard(&each->zone == &zone);
                                });
      card->btnFormation->onClick([&zone] { go(EditArenaTeam, zone.key); });
      card->btnState->onClick([this, &zone] { clickState(zone); });
    }
    view->btnRule->onClick([] { go(ArenaRules); });
    view->btnRank->onClick([this] { run(openRanks()); });
    view->btnStories->onClick([] { showToast("functionNotOpen"); });
    view->btnStore->onClick([] { go(MedalShop); });
    view->btnHonor->onClick([] { go(ArenaHonours); });
  }
  void onEnterScene() override {
    show();
    whileShown.on(ArenaChanged, [this] { show(); });
  }
  bool onBack() override {
    change(Home);
    return true;
  }

  void show() {
    const Season season;
    drawCountdown = TaskHandle();
    matchCountdown = TaskHandle();
    for (const std::shared_ptr<ZoneCard>& card : view->cards) {
      card->initView(season);
      const CardState state = stateOf(card->zone);
      if (state == CardState::Signed && secondsUntil(season.groupDrawStartsAt()) > 0)
        drawCountdown = whileShown.run(waitForDraw(card, season.groupDrawStartsAt()));
      // When the match begins, its text stays until the screen opens again.
      if (state == CardState::Playing && season.hasNextMatch() &&
          secondsUntil(season.nextMatchStartsAt()) > 0)
        matchCountdown = whileShown.run(countDown(
            season.nextMatchStartsAt(), [card, match = ZoneCard::matchTextOf(season)](double secondsLeft) {
              card->matchText->set(match + "\n" + clock(secondsLeft));
            }));
    }
  }

  Task<> waitForDraw(std::shared_ptr<ZoneCard> card, Value drawTime) {
    co_await countDown(drawTime, [card](double secondsLeft) { card->allotTime->set(clock(secondsLeft)); });
    whileShown.run(retryUntilSuccess(arenaInfo));
  }

  void clickState(const Zone& zone) {
    const Season season;
    switch (stateOf(zone)) {
      case CardState::Open:
        confirmRequest(
            "arena_sign_title",
            trans("arena_sign_content", zone.name(), trans("arena_" + std::string(zone.key) + "_condition")),
            "regist", arenaSign(zone.key));
        break;
      case CardState::Signed:
        confirmRequest("regist_cancel", trans("regist_cancel_content", zone.name(), signUpEndTime),
                       "regist_cancel", arenaUnsign());
        break;
      case CardState::Playing:
        if (season.canViewResults() && season.hasUnseenGroupDraw())
          go(GroupDraw, zone.key);
        else
          go(Schedule, zone.key, true);
        break;
      case CardState::Occupied: showToast("occupy_tip"); break;
    }
  }

  static void confirmRequest(const char* title, const std::string& question, const char* button,
                             Request request) {
    showBox({.title = title,
             .content = question,
             .button2Text = button,
             .onButton2Clicked = [request] { launch(send(request)); },
             .type = DialogType::GeneralBox},
            {.mode = DialogMode::Camera, .closesOnOutsideTouch = true});
  }
  static Task<> send(Request request) { co_await std::move(request); }

  static Task<> openRanks() {
    const char *zone = zones[0].key, *type = "server";
    const Reply board = co_await arenaRankInfo(zone, type);
    if (board.success && board.val.isRecord()) go(ArenaRanks, board.val, zone, type);
  }
};
SCREEN(Arena, ArenaCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/Arena.prefab");

LABELS({"allotTime", "draw starts in"}, {"ArenaMainCtrl", "Talmira League"}, {"arenaName", hiddenLabel},
       {"minStage", hiddenLabel}, {"btnStage", "line-up"}, {"Arena/btnFormation", "edit line-up"},
       {"btnState", ""}, {"Arena/btnRank", "rankings"}, {"Arena/gradeOrder", ""}, {"Arena/purpose", ""},
       {"Arena/condition", ""}, {"btnStories", hiddenLabel}, {"Arena/black", "black gold warzone"},
       {"Arena/gold", "gold warzone"}, {"Arena/platinum", "platinum warzone"},
       {"Arena/silver", "silver warzone"}, {"btnHonor", "honours"});

ICON_LABELS({"matchSign", "(your warzone)"}, {"allotSign", ""}, {"btnState/nextStep", ""});

ROLES({"btnState/nextStep", mainActionRole}, {"Arena/purpose", mainActionSubjectRole});

}  // namespace
}  // namespace club::arena
