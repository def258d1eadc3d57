// Shows the club's result after a season of the Talmira League.
#pragma once

#include "features/arena/Arena.h"
#include "features/arena/Grade.h"
#include "game/pay/Price.h"

namespace club::arena {

class GradePanel : public View {
 public:
  GradePanel();
  void showGrade(int score);
  Task<> animateGradeChange(int from, int to);

 private:
  Ui<Animator> level{
      this, "levelRect",
      Clips{{"ArenaScheduleLevel", 1}, {"ArenaScheduleLevel2", 0.8}, {"ArenaScheduleLevel3", 0.8}}};
  Ui<GradeIcon> icon{level, "stageIcon1", PictureSize::Large};
  Ui<Image> next{level, "stageIcon2"};
  Ui<Text> starText{level, "starText"};
  Ui<Text> gradeText{this, "gradeText"};
  Ui<Animator> star{this, "starAnimator",
                    Clips{{"ArenaScheduleLevelStar", 0.3}, {"ArenaScheduleLevelStar2", 0.3}}};

  Task<> animateTo(Grade grade, int litStarCount);
  Task<> animateStar(int number, bool isLit);
  Task<> showCount(int points);
};

class SeasonResult : public View {
 public:
  Ui<VmButton> btnReward{this, "btnReward"};

  SeasonResult();
  void initView(const Zone& zone);
  void animateIfCollected();

 private:
  Ui<Text> title{this, "title"}, rank{this, "rank"}, score{this, "score"};
  Ui<Amount> medals{this, "medelText"};
  Ui<Image> medalIcon{this, "medalIcon"}, cup{this, "cup"};
  Ui<Text> rewardText{btnReward, "rewardText"};
  Ui<Node> received{this, "beRecieved"};
  Ui<GradePanel> grade{this, "rewardEffectView"};
  Ui<Image> flyingMedal{this, "medalEffect"}, target{this, "targetMedal"};
  Ui<Node> sweepEffect{this, "sweepEffect"};

  const Zone* warzone_ = &zones[0];
  bool hasCollectedReward_ = true;

  void showRewardState();
  void animateMedal();
};

}  // namespace club::arena
