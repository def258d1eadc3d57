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

Grade gradeOf(double score);  // a score below 1 counts as 1, and there is a highest one

// The small badge of a manager's profile
class GradeBadge : public View {
 public:
  void initView(const Grade& grade);
  void clear();  // he has never played there

 private:
  Ui<Node> iconObj{this, "iconObj"}, stars{this, "stars"};
  Ui<Image> icon{iconObj, "icon"};
  Ui<Text> grade{this, "grade"};
};

}  // namespace club::arena
