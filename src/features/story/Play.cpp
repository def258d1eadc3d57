#include "features/story/Play.h"

#include <algorithm>

#include "core/TableConstants.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/LevelUp.h"
#include "game/guide/GuideModel.h"
#include "game/items/Grant.h"
#include "game/items/ShowReward.h"
#include "game/match/PlayMatch.h"
#include "game/pay/Currency.h"
#include "game/redDot/ReqEventModel.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Quest.h"
#include "game/team/PlayerTeamsModel.h"
#include "tessel/SceneStack.h"

namespace club::story {
namespace {

using namespace QuestPlotShowPos;

constexpr double untilDrops = 0.1;  // seconds
constexpr const char* advice = "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/GuideReQuestEnter1.prefab";

void lost(const Value& settlement) {
  announce(Changed);
  if (guideIsOnGoing("main")) resources().instantiate(advice);
  launch(showDropsAfter(untilDrops, grantDrops(settlement)));
}

Value withoutCurrencies(const Value& reward) {
  const Value rest = Value::record();
  for (const auto& [kind, received] : reward.entries())
    if (!findCurrency(kind.text())) rest.set(kind, received);
  return rest;
}

// Grants all rewards first, because the next match may interrupt the dialogs.
Task<> won(Stage stage, bool isFirstTime, Value settlement) {
  selectStageUnlockedBy([&] { grant(settlement["reward"]); });  // a new player level may unlock a chapter
  const Value drops = grantDrops(settlement);
  announce(Changed);
  co_await showDialogueOnce(stage, MATCH_STAGE_AFTER);
  launch(showDropsAfter(untilDrops, drops));
  // Shows the stage's best result so far, not the stars of this match
  co_await ask(StarsWon, stage.stars(), withoutCurrencies(settlement["reward"]));
  if (isFirstTime && stage.chapter().cleared()) co_await ask(ChapterCleared, stage.chapter().number);
}

Task<> tellOfNewLevel(LevelNoticePause& notices) {
  const Deferred<bool> told;
  const auto listener = events().addEvent(LevelUpAndFunctionNoticeEnd, [told] { told.give(true); });
  if (notices.release()) co_await told;
  events().removeEvent(*listener);
}

void showLetters() {
  const bool isOpen =
      std::ranges::count(scenes().curSceneInfo()->dialogs, Letters.path, &DialogInfo::path) > 0;
  if (isOpen) return;
  if (stored::HasUnreadLetter.get().isTrue() || stored::HasFinishedLetter.get().isTrue()) go(Letters);
}

}  // namespace

Task<> showStageIntro(Stage stage) {
  if (stage.isOpen() && stage != stageBeingUnlocked()) co_await showDialogueOnce(stage, MATCH_STAGE_BEFORE);
}

Task<> announceProgress(LevelNoticePause& notices) {
  co_await tellOfNewLevel(notices);
  if (const Stage stage = stageBeingUnlocked(); !stage.id.empty()) {
    finishUnlock();
    announce(Changed);
    if (hasDialogue(stage, MATCH_STAGE_BEFORE) && stage.read() != MATCH_STAGE_FIRST)
      shouldShowNewLetters() = false;
  }
  co_await showStageIntro(selected());
  if (!std::exchange(shouldShowNewLetters(), false)) co_return;
  if (ReqEventModel::getInfo("letterOpen").num() == 1) co_await showNewLetter();
  showLetters();
}

Task<> play(Stage stage) {
  const bool isFirstTime = !stage.cleared();
  select(stage);
  announce(Chosen);
  const Reply accepted = co_await req::questAccept(stage.id);
  if (!accepted.success) co_return;
  scenes().removeCurrentSceneDialogsInfo();
  const Value result = co_await match::playMatch(accepted.val, {.stage = stage.id});
  const Value settlement = result["settlement"];

  LevelNoticePause notices;
  if (settlement["star"].num() > 0)
    co_await won(stage, isFirstTime, settlement);
  else if (settlement.isRecord())
    lost(settlement);
  co_await announceProgress(notices);
}

REPORTS({"quest/accept",
         [](const Reply& accepted) {
           report("StoryMatchStart", accepted.body["qid"], PlayerTeamsModel().getTotalPower());
         }},
        {"match/match", [](const Reply& played) {
           if (played.val["matchType"] == "quest" && played.val["settlement"]["star"].num() > 0)
             reportGains(played.val["settlement"]["reward"], "2", "2");
         }});

}  // namespace club::story
