// Converts a club's score in the Talmira League to a grade.
//
//   const Grade grade = gradeForScore(zone["h_score"].num());
//   label->set(grade.name());
//   badge->initView(grade);
#pragma once

#include <string>

#include "tessel/View.h"

namespace club::arena {

struct Grade {
  int stage = 0, step = 0;
  int litStarCount = 0, starCount = 0;
  int numberInName = 0;  // the step, or in the top stage the number of stars
  std::string stageName = {};

  bool isInTopStage() const { return step == 0; }
  std::string name() const;
};

Grade gradeForScore(double score);
int clampedScore(double score);
std::string gradeStageName(int stage);

enum class PictureSize { Small, Large };
std::string gradeStagePicture(int stage, PictureSize size = PictureSize::Small);

class GradeIcon : public View {
 public:
  explicit GradeIcon(PictureSize size = PictureSize::Small) : size_(size) {}
  void initView(const Grade& grade);
  void light(int litStarCount);
  std::shared_ptr<Node> star(int number) const;  // `number` counts from 1

 private:
  const PictureSize size_;
  Ui<Image> icon{this, "icon"};
  Ui<Node> stars{this, "stars"};
};

class GradeBadge : public View {
 public:
  void initView(const Grade& grade);
  void clear();

 private:
  Ui<GradeIcon> icon{this, "iconObj"};
  Ui<Text> grade{this, "grade"};
};

}  // namespace club::arena
