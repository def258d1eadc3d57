#include "features/arena/Grade.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "tessel/control/addPart.h"

namespace club::arena {
namespace {

constexpr double betweenStars = 14;  // in a row below the icon
constexpr Color litStar{}, greyStar{0.4, 0.4, 0.4};

}  // namespace

Grade gradeOf(double score) {
  const Value grades = tables()["ArenaGrade"];
  double highest = 1, topBegins = 0;
  for (const auto& [id, row] : grades.entries()) {
    highest = std::max(highest, row["maxScore"].num());
    if (row["miniStage"].num() == 0 && (topBegins == 0 || row["minScore"].num() < topBegins))
      topBegins = row["minScore"].num();
  }
  const double points = std::clamp(score, 1.0, highest);
  for (const auto& [id, row] : grades.entries()) {
    const double from = row["minScore"].num(), to = row["maxScore"].num();
    if (points < from || points > to) continue;
    const int stage = row["stage"].toint(), step = row["miniStage"].toint();
    const std::string name = row["gradeName"].text();
    if (step == 0)
      return {.stage = stage, .number = static_cast<int>(points - topBegins) + 1, .stageName = name};
    return {stage, step, static_cast<int>(points - from) + 1, static_cast<int>(to - from) + 1, step, name};
  }
  return {};
}

std::string Grade::name() const { return stageName + trans(isTop() ? "star_num" : "reduce_num", number); }

void GradeBadge::initView(const Grade& of) {
  iconObj->show(true);
  icon->sprite =
      "Assets/MorvaneRes/Game/UI/Scene/Arena/Images/Main/Mid_Team" + std::to_string(of.stage) + ".png";
  grade->set("(" + of.name() + ")");
  stars->clearChildren();
  for (int i = 0; i < of.stars; ++i) {
    const auto star = addPart<Image>(*stars, "s" + std::to_string(i + 1));
    star->position.x = (i - (of.stars - 1) / 2.0) * betweenStars;
    star->color = i < of.lit ? litStar : greyStar;
  }
}

void GradeBadge::clear() {
  iconObj->show(false);
  stars->clearChildren();
  grade->set("--");
}

}  // namespace club::arena
