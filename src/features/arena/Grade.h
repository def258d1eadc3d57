// The grade of an arena score. Each stage but the last has steps, and each step so many stars; in the last
// one points are counted.
//
//   const Grade grade = gradeOf(zone["h_score"].num());
//   label->set(grade.name());
//   badge->initView(grade);
#pragma once

#include <string>

#include "tessel/View.h"

namespace club::arena {

struct Grade {
  int stage = 0, step = 0;  // the last stage is one step, 0
  int lit = 0, stars = 0;
  int number = 0;  // of the step; in the last stage, of the points there
  std::string stageName = {};

  bool isTop() const { return step == 0; }
  std::string name() const;  // with its number
};

Grade gradeOf(double score);
int pointsWithinGrade(double score);    // below 1 it counts as 1, and there is a highest one
std::string gradeStageName(int stage);  // "" for none

enum class Picture { Small, Large };
std::string gradeStagePicture(int stage, Picture size = Picture::Small);

// Its picture, with a star for each point of the step
class GradeIcon : public View {
 public:
  explicit GradeIcon(Picture size = Picture::Small) : size_(size) {}
  void initView(const Grade& grade);
  void light(int lit);
  std::shared_ptr<Node> star(int number) const;  // from 1

 private:
  const Picture size_;
  Ui<Image> icon{this, "icon"};
  Ui<Node> stars{this, "stars"};
};

// With its name below, in brackets
class GradeBadge : public View {
 public:
  void initView(const Grade& grade);
  void clear();  // he has never played there

 private:
  Ui<GradeIcon> icon{this, "iconObj"};
  Ui<Text> grade{this, "grade"};
};

}  // namespace club::arena
