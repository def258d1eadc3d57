#include "features/story/StagePage.h"

#include <algorithm>
#include <cmath>

#include "core/Edition.h"
#include "core/Lang.h"
#include "features/story/Play.h"
#include "features/story/Sweep.h"
#include "features/story/WantedItemPanel.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "game/guide/GuideModel.h"
#include "game/pay/RequireBalance.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/ScreenReady.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::story {
namespace {

constexpr Endpoint questResetCost{"quest/resetCost", "qid"};
constexpr Endpoint questReset{"quest/reset", "qid"};
constexpr Endpoint dropDoubleInfo{"activity/dropDoubleInfo"};

constexpr int maxSweeps = 10;
constexpr double unknownPower = 10'000'000;  // the page hides the power of such strong clubs

struct Layout {
  Vec2 attempts, energy;
  double captionFont, numberFont;
  double drops, sweep, start;  // vertical positions
};
constexpr Layout specialLayout{{-105, 150}, {119, 150}, 14, 14, 266, -205, 52},
    normalLayout{{-220, 110}, {70, 110}, 19, 19, 341, -155, 80},
    smallSpecialLayout{{-108, 150}, {123, 150}, 12, 12, 266, -205, 52},
    smallNormalLayout{{-245, 110}, {70, 110}, 16, 19, 341, -155, 80};

const Layout& layoutFor(bool isSpecial) {
  if (Edition().usesSmallCaptions) return isSpecial ? smallSpecialLayout : smallNormalLayout;
  return isSpecial ? specialLayout : normalLayout;
}

Value ticketId() { return CommonConstants::SweepItemId; }

}  // namespace

StagePage::StagePage() {
  startBtn->onClick([this] { run(begin()); });
  sweepOnce->onClick([this] { run(startSweep(true)); });
  sweepRepeatedly->onClick([this] { run(startSweep(false)); });
  playbackBtn->onClick([this] {
    run([stage = stage_]() -> Task<> {
      using namespace QuestPlotShowPos;
      if (stage.lastSeenDialogue() == MATCH_STAGE_NONE) co_return;
      co_await showDialogue(stage, MATCH_STAGE_BEFORE);
      if (stage.isCleared() || stage.lastSeenDialogue() >= MATCH_STAGE_AFTER)
        co_await showDialogue(stage, MATCH_STAGE_AFTER);
    });
  });
}

void StagePage::awake() { run(loadDropMultiplier()); }

Task<> StagePage::loadDropMultiplier() {
  const Reply drops = co_await dropDoubleInfo();
  if (!drops.success || !drops.val.has("equip")) co_return;
  dropMultiplier_ = drops.val["equip"].num();
  if (!stage_.id.empty()) updateSweepButtons();
}

void StagePage::turnToStage(const Stage& stage) {
  run([this, stage]() -> Task<> {
    const ClickLock turning{this};
    if (!co_await animator->play("MoveOut")) co_return;
    initView(stage);
    animator->play("MoveIn");
  });
}

// ---- Display ----

void StagePage::initView(const Stage& stage) {
  const bool isNewStage = stage != stage_;
  stage_ = stage;
  const Value row = stage.row();
  stageName->set(row["questNumber"].text() + "  " + stage.name());
  showOpponent();
  strengthNum->set(row["passEnergy"]);
  energyCost->set(trans("quest_energyCost", row["passEnergy"], row["failEnergy"]));
  challengeNum->set("<color=#EB7227>" + std::to_string(stage.attemptsLeft()) + "</color>/" +
                    std::to_string(dailyAttemptsPerStage));
  for (int i = 0; i < 3; ++i) stars[i]->show(i < stage.stars());
  showConditions();
  if (isNewStage) showDrops();
  // The player may have equipped a card since the boxes were created
  for (const auto& box : rewardScrollerContent->children())
    if (auto& drop = static_cast<ItemBox&>(*box); !drop.isBeingDestroyed())
      drop.equipUseSymbol->show(isNeededByStarter(box->objectName));
  updateSweepButtons();
  playbackBtn->show(hasDialogue(stage, QuestPlotShowPos::MATCH_STAGE_BEFORE));
  guideArrow->show(needsArrowToNextMatch() && !stage.isCleared());
}

void StagePage::showOpponent() {
  const Value club = stage_.club();
  const double power = stage_.row()["power"].num();
  teamName->set(club["teamName"]);
  teamLogo->sprite = getTeamIcon(club["teamLogo"]);
  teamPower->set(power);
  teamPower->show(power < unknownPower);
  defaultTeamPower->show(power >= unknownPower);
}

void StagePage::showConditions() {
  const bool isSpecial = stage_.isSpecial();
  const std::vector<std::string> conditions = stage_.conditions();
  conditionTitle->show(isSpecial);
  specialConditionText->show(isSpecial);
  requirementArea->show(isSpecial);
  normalConditionGroup->show(!isSpecial);
  if (isSpecial) {
    conditionTitle->set(trans("quest_specialCondition"));
    specialConditionText->set(conditions.front());
  } else {
    refill<StageCondition>(*normalConditionGroup, conditions,
                           [this](StageCondition& row, const std::string& condition, size_t index) {
                             row.normalConditionText->set(condition);
                             row.doneIcon->show(static_cast<int>(index) < stage_.stars());
                           });
  }

  const Layout& layout = layoutFor(isSpecial);
  challengeTimesTipText->position = layout.attempts;
  strengthTipText->position = layout.energy;
  challengeTimesTipText->fontSize = strengthTipText->fontSize = layout.captionFont;
  challengeNum->fontSize = strengthNum->fontSize = layout.numberFont;
  rewardsArea->position.y = layout.drops;
  sweepArea->position.y = layout.sweep;
  startBtn->position.y = layout.start;
}

void StagePage::showDrops() {
  rewardScrollerContent->clearChildren();
  const Value drops = stage_.row()["itemDrop"];
  const auto add = [&](const char* kind, const Value& list) {
    for (const Value& drop : list.items())
      addPart<ItemBox>(*rewardScrollerContent, drop[0].text())
          ->initView(GameItem::owned(kind, drop[0]), {.showsName = true, .showsCount = false});
  };
  add("eqs", drops["Rand1"]["eqs"]);
  add("equipPiece", drops["Rand1"]["equipPiece"]);
  add("item", drops["Rand2"]["item"]);
}

void StagePage::updateSweepButtons() {
  const bool canSweep = stage_.stars() == starsNeededForSweep;
  sweepCuponNumText->setCount(ItemsMapModel.getNum(ticketId()));
  const std::string multiSweepText = trans("sweep") + " x" + std::to_string(multiSweepCount());
  sweepTenNormalText->set(multiSweepText);
  sweepTenDisabledText->set(multiSweepText);
  singleSweepCost->initView(matchCost(PlayMethod::Sweep, 1));
  multiSweepCost->initView(matchCost(PlayMethod::Sweep, multiSweepCount()));
  sweepOnce->acceptTouches(canSweep);
  sweepRepeatedly->acceptTouches(canSweep);
  sweepNormalText->show(canSweep);
  sweepTenNormalText->show(canSweep);
  sweepDisabledText->show(!canSweep);
  sweepTenDisabledText->show(!canSweep);
}

// Without attempts, the button still names the most sweeps, and offers to reset the attempts.
int StagePage::multiSweepCount() const {
  const auto& [visitedStage, equipment] = visit();
  const int attemptsLeft = stage_.attemptsLeft(),
            maxCount = attemptsLeft > 0 ? std::min(attemptsLeft, maxSweeps) : maxSweeps;
  if (equipment.empty() || visitedStage != stage_ || dropMultiplier_ <= 0) return maxCount;
  const double missingCount =
      std::max(1.0, requiredPieceCount(equipment) - EquipPieceMapModel.getNum(equipment));
  return static_cast<int>(std::clamp(std::ceil(missingCount / dropMultiplier_), 1.0, 1.0 * maxCount));
}

// ---- Actions ----

MatchCost StagePage::matchCost(PlayMethod method, int times) const {
  return {.energy = stage_.row()["passEnergy"].num() * times,
          .tickets = method == PlayMethod::Sweep ? times : 0};
}

Task<bool> StagePage::requirePlayable(PlayMethod method, int times) {
  if (stage_.attemptsLeft() > 0) co_return co_await requireMatchCost(matchCost(method, times));
  co_await offerAttemptReset();
  co_return false;
}

Task<> StagePage::begin() {
  if (co_await requirePlayable(PlayMethod::Manual, 1)) launch(play(stage_));
}

Task<> StagePage::startSweep(bool isSingle) {
  const int times = isSingle ? 1 : multiSweepCount();
  if (co_await requirePlayable(PlayMethod::Sweep, times))
    launch(isSingle ? sweepStageOnce(stage_) : sweepStage(stage_, times));
}

Task<> StagePage::offerAttemptReset() {
  const Stage stage = stage_;
  const Reply reply = co_await questResetCost(stage.id);
  if (!reply.success) co_return;
  const int maxResets = reply.val["resetMaxTimes"].toint(),
            resetsLeft = maxResets - reply.val["reset"].toint();
  if (resetsLeft > 0) {
    const std::string question =
        trans("request_reset_time") + std::to_string(resetsLeft) + "/" + std::to_string(maxResets);
    if (co_await askToConfirm("tips", question)) co_await questReset(stage.id);
    co_return;
  }
  if (!co_await offerVipUpgradeIfAny("stageResets", "request_tip"))
    co_await askToConfirm("tips", "request_reset_time_is_zero");
}

LABELS({"stagePage/rewardsArea", "possible rewards"}, {"stagePage/teamPower", "opponent's power"},
       {"challengeNum", "attempts"}, {"normalConditionGroup", "how to earn stars (three stars unlock rush)"},
       {"playbackBtn", "replay the story"}, {"strengthNum", hiddenLabel}, {"sweepArea", ""},
       {"sweepCuponNumText", "rush tickets"}, {"sweepOnce", "rush once without playing"},
       {"sweepRepeatedly", ""}, {"sweepTenNormalText", "#"}, {"sweepTenDisabledText", hiddenLabel});

ICON_LABELS({"stagePage/doneIcon", "(done)"}, {"requirementArea", ""}, {"sweepNormalText", ""},
            {"sweepDisabledText", ""});

ROLES({"stagePage/startBtn", mainActionRole}, {"stagePage/energyCost", mainActionDetailRole},
      {"stagePage/challengeNum", mainActionDetailRole}, {"sweepCuponNumText", mainActionDetailRole});

}  // namespace club::story
