// The right page of the story map, which shows the selected stage
#pragma once

#include "features/story/Story.h"
#include "game/items/ItemBox.h"
#include "game/pay/MatchCostView.h"
#include "game/pay/Price.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"

namespace club::story {

struct StageCondition : View {
  Ui<Text> normalConditionText{this, "normalConditionText"};
  Ui<Node> doneIcon{this, "doneIcon"};
};

class StagePage : public View {
 public:
  StagePage();
  void initView(const Stage& stage);
  void turnToStage(const Stage& stage);
  void updateSweepButtons();
  void awake() override;

 private:
  Ui<Animator> animator{this, "animator", Clips{{"MoveOut", 0.2}, {"MoveIn", 0.2}}};
  Ui<Text> stageName{this, "stageName"};
  Ui<Text> teamName{this, "teamName"}, teamPower{this, "teamPower"};
  Ui<Text> defaultTeamPower{this, "defaultTeamPower"};  // stands for an unknown power
  Ui<Image> teamLogo{this, "teamLogo"};
  Ui<Node> stars[3]{{this, "Star1"}, {this, "Star2"}, {this, "Star3"}};
  Ui<Price> strengthNum{this, "strengthNum", "sp"};
  Ui<TerminalOnlyText> energyCost{this, "energyCost"};  // also names the lower cost of a defeat
  Ui<Text> strengthTipText{this, "strengthTipText"};
  Ui<Text> challengeNum{this, "challengeNum"}, challengeTimesTipText{this, "challengeTimesTipText"};
  Ui<Text> conditionTitle{this, "conditionTitle"}, specialConditionText{this, "specialConditionText"};
  Ui<Node> normalConditionGroup{this, "normalConditionGroup"}, requirementArea{this, "requirementArea"};
  Ui<Node> rewardsArea{this, "rewardsArea"};
  Ui<Node> rewardScrollerContent{rewardsArea, "rewardScrollerContent"};
  Ui<Node> sweepArea{this, "sweepArea"};
  Ui<Text> sweepCuponNumText{sweepArea, "sweepCuponNumText"};
  Ui<VmButton> sweepOnce{sweepArea, "sweepOnce"}, sweepRepeatedly{sweepArea, "sweepRepeatedly"};
  Ui<Node> sweepNormalText{sweepOnce, "sweepNormalText"}, sweepDisabledText{sweepOnce, "sweepDisabledText"};
  Ui<Text> sweepTenNormalText{sweepRepeatedly, "sweepTenNormalText"},
      sweepTenDisabledText{sweepRepeatedly, "sweepTenDisabledText"};
  Ui<MatchCostView> singleSweepCost{sweepOnce, "matchCost"}, multiSweepCost{sweepRepeatedly, "matchCost"};
  Ui<PricedButton> startBtn{this, "startBtn", *strengthNum};
  Ui<VmButton> playbackBtn{this, "playbackBtn"};
  Ui<Node> guideArrow{startBtn, "guideArrow"};

  Stage stage_;
  double dropMultiplier_ = 1;

  void showOpponent();
  void showConditions();
  void showDrops();
  int multiSweepCount() const;

  enum class PlayMethod { Manual, Sweep };
  MatchCost matchCost(PlayMethod method, int times) const;
  Task<bool> requirePlayable(PlayMethod method, int times);
  Task<> begin();
  Task<> startSweep(bool isSingle);
  Task<> offerAttemptReset();
  Task<> loadDropMultiplier();
};

}  // namespace club::story
