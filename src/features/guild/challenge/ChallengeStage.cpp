#include "features/guild/challenge/ChallengeStage.h"

#include <algorithm>

#include "core/Tables.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/items/Grant.h"
#include "game/items/RewardRow.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/Dialogs.h"
#include "tessel/SceneStack.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

// Returns the highest difficulty with double rewards today, or 0.
int highestDoubledDifficulty(const Value& info) {
  const Value war = info["extraReward"]["war"];
  const auto isToday = [&](const Value& day) { return day.num() == info["today"].num(); };
  return std::ranges::any_of(war["weeks"].elements(), isToday) ? war["level"].toint() : 0;
}

}  // namespace

std::vector<ChallengeStage> stagesOf(const Value& info) {
  std::vector<ChallengeStage> all;
  for (int number = 1; number <= challengeStageCount; ++number) {
    const std::string id = "G" + std::to_string(number);
    Value stage = {{"qid", id}};
    for (const Value& openStage : info["list"].items())
      if (openStage["qid"] == id) stage = openStage;
    stage.set("number", number);
    stage.set("sweep", info["sweep"]);
    stage.set("vip", info["extraReward"]["vip"]);
    stage.set("doubled", highestDoubledDifficulty(info));
    all.push_back({stage});
  }
  return all;
}

Value ChallengeStage::row(int difficulty) const {
  return tables()["GuildChallengeTeam"][id() + "0" + std::to_string(difficulty)];
}

void ChallengeStage::recordAttempt(int difficulty, int starsWon) const {
  record.ensureRecordAt("star").set(std::to_string(difficulty), std::max(starsWon, stars(difficulty)));
  if (starsWon > 0)
    record.set("diff", std::max(highestUnlockedDifficulty(), std::min(difficulty + 1, difficultyCount)));
  record.set("count", std::max(0, attemptsLeft() - 1));
  sendSafely(StageChanged);
}

void showPrizes(Node& parent, const Value& row, bool isAbridged) {
  const Value contents = Value::record(), items = Value::list();
  for (const auto& [id, count] : row["itemReward"].entries()) items.push({{"id", id}, {"num", count.num()}});
  const auto add = [&](const char* kind, const Value& reward) {
    if (!isAbridged || contents.size() == 0) contents.set(kind, reward);
  };
  for (const char* currency : {"d", "m"})
    if (row[currency].num() > 0) add(currency, row[currency]);
  if (items.size() > 0) add("item", items);
  showRewards(parent, contents);
  for (const Value& id : row["eqsID"].items())
    addPart<ItemBox>(parent, id.text())->initView(GameItem::owned("equipPiece", id), {.showsCount = false});
}

// ---- A match ----

Task<> play(ChallengeStage stage, int difficulty) {
  const Reply reply = co_await challengeStart(stage.id(), difficulty);
  if (!reply.success) co_return;
  scenes().removeCurrentSceneDialogsInfo();
  const Value settlement = (co_await match::playMatch(reply.val))["settlement"];
  if (!settlement.isRecord()) co_return;
  const LevelNoticePause notices;  // delays the message about a new level until the stars have been shown
  const int stars = settlement["star"].toint();
  if (stars <= 0) co_return;  // a defeat doesn't use up an attempt
  grant(settlement["contents"]);
  stage.recordAttempt(difficulty, stars);
  co_await ask(StarsWon, stars, settlement["contents"]);
}

// ---- Sweeping ----

struct SweepRewardsView : DialogView {
  Ui<Node> rewards{this, "rewardScrollerContent"};
  Ui<BackButton> confirmBtn{this, "confirmBtn"};

  void initView(const Value& contents) {
    showRewards(*rewards, contents,
                {.isReceived = true, .showsCards = false, .box = {.showsName = true, .opensDetails = false}});
  }
};
REGISTER_VIEW(SweepRewardsView, "",
              "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildChallengeSweepRewards.prefab");

Task<> sweepChallenge(ChallengeStage stage, int difficulty) {
  const Reply reply = co_await challengeSweep(stage.id(), difficulty);
  if (!reply.success) co_return;
  grant(reply.val["contents"]);
  stage.recordAttempt(difficulty, 0);
  if (const auto view = dialogs().showDialog<SweepRewardsView>()) view->initView(reply.val["contents"]);
}

LABELS({"GuildChallengeSweepRewards", "rush rewards"});

}  // namespace club::guild
