#include "features/story/Play.h"

#include <algorithm>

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
#include "game/team/PlayerTeamsModel.h"
#include "rules/TableConstants.h"
#include "tessel/Request.h"
#include "tessel/SceneStack.h"

namespace club::story {
namespace {

constexpr Endpoint questAccept{"quest/accept", "qid"};

using namespace QuestPlotShowPos;

constexpr double delayBeforeDrops = 0.1;  // seconds
constexpr const char* advicePrefab = "Assets/MorvaneRes/Game/UI/Scene/PlayerGuide/GuideReQuestEnter1.prefab";

void onLost(const Value& settlement) {
  sendSafely(Changed);
  if (isGuideInProgress("main")) resources().instantiate(advicePrefab);
  launch(showEventDropsAfter(delayBeforeDrops, grantEventDrops(settlement)));
}

Value withoutCurrencies(const Value& reward) {
  const Value rest = Value::record();
  for (const auto& [kind, gain] : reward.entries())
    if (!findCurrency(kind.text())) rest.set(kind, gain);
  return rest;
}

Task<> onWon(Stage stage, bool isFirstTime, Value settlement) {
  selectStageUnlockedBy([&] { grant(settlement["reward"]); });  // a new player level may unlock a chapter
  const Value drops = grantEventDrops(settlement);
  sendSafely(Changed);
  co_await showDialogueOnce(stage, MATCH_STAGE_AFTER);
  launch(showEventDropsAfter(delayBeforeDrops, drops));
  // Shows the stage's best result so far, not the stars of this match
  co_await ask(StarsWon, stage.stars(), withoutCurrencies(settlement["reward"]));
  if (isFirstTime && stage.chapter().isCleared()) co_await ask(ChapterCleared, stage.chapter().number);
}

Task<> showNewLevel(std::shared_ptr<LevelNoticePause> notices) {
  const Deferred<bool> noticesEnded;
  const auto listener =
      events().addEvent(LevelUpAndFunctionNoticeEnd, [noticesEnded] { noticesEnded.give(true); });
  if (notices->release()) co_await noticesEnded;
  events().removeEvent(*listener);
}

void showLetters() {
  const bool isOpen =
      std::ranges::count(scenes().curSceneInfo()->dialogs, Letters.path, &DialogInfo::path) > 0;
  if (isOpen) return;
  if (stored::HasUnreadLetter.get().isTruthy() || stored::HasAnswerableLetter.get().isTruthy()) go(Letters);
}

}  // namespace

Task<> showStageIntroOnce(Stage stage) {
  if (stage.isOpen() && stage != stageBeingUnlocked()) co_await showDialogueOnce(stage, MATCH_STAGE_BEFORE);
}

Task<> announceProgress(std::shared_ptr<LevelNoticePause> notices) {
  co_await showNewLevel(notices);
  if (const Stage stage = stageBeingUnlocked(); !stage.id.empty()) {
    finishUnlock();
    sendSafely(Changed);
    if (hasDialogue(stage, MATCH_STAGE_BEFORE) && stage.lastSeenDialogue() != MATCH_STAGE_NONE)
      takeUnlockNotice();  // intended: no letters open if the player has already seen the dialogue
  }
  co_await showStageIntroOnce(selected());
  // Only now, because the player may start the next match during the dialogue and must still get the letters.
  if (!takeUnlockNotice()) co_return;
  if (ReqEventModel::getInfo("letterOpen").num() == 1) co_await showLetterArrival();
  showLetters();
}

Task<> play(Stage stage) {
  const bool isFirstTime = !stage.isCleared();
  select(stage);
  sendSafely(Chosen);
  const Reply reply = co_await questAccept(stage.id);
  if (!reply.success) co_return;
  scenes().removeCurrentSceneDialogsInfo();
  const Value result = co_await match::playMatch(reply.val, {.stage = stage.id});
  const Value settlement = result["settlement"];

  const auto notices = std::make_shared<LevelNoticePause>();
  if (settlement["star"].num() > 0)
    co_await onWon(stage, isFirstTime, settlement);
  else if (settlement.isRecord())
    onLost(settlement);
  co_await announceProgress(notices);
}

REPORTS({"quest/accept",
         [](const Reply& reply) {
           report("StoryMatchStart", reply.body["qid"], PlayerTeamsModel().getTotalPower());
         }},
        {"match/match", [](const Reply& reply) {
           if (reply.val["matchType"] == "quest" && reply.val["settlement"]["star"].num() > 0)
             reportGains(reply.val["settlement"]["reward"], "2", "2");
         }});

}  // namespace club::story
