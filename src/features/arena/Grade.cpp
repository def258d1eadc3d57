#include "features/arena/Grade.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "tessel/control/addPart.h"

namespace club::arena {
namespace {

constexpr double starSpacing = 14, starRise = 2;  // the outer stars are higher
constexpr Color litStar{}, greyStar{0.4, 0.4, 0.4};

}  // namespace

int clampedScore(double score) {
  int highest = 1;
  for (const auto& [id, row] : tables()["ArenaGrade"].entries())
    highest = std::max(highest, row["maxScore"].toint());
  return static_cast<int>(std::clamp(score, 1.0, static_cast<double>(highest)));
}

Grade gradeForScore(double score) {
  const Value grades = tables()["ArenaGrade"];
  double topStageScore = 0;
  for (const auto& [id, row] : grades.entries())
    if (row["miniStage"].num() == 0 && (topStageScore == 0 || row["minScore"].num() < topStageScore))
      topStageScore = row["minScore"].num();
  const double points = clampedScore(score);
  for (const auto& [id, row] : grades.entries()) {
    const double from = row["minScore"].num(), to = row["maxScore"].num();
    if (points < from || points > to) continue;
    const int stage = row["stage"].toint(), step = row["miniStage"].toint();
    const std::string name = row["gradeName"].text();
    if (step == 0)
      return {
          .stage = stage, .numberInName = static_cast<int>(points - topStageScore) + 1, .stageName = name};
    return {.stage = stage,
            .step = step,
            .litStarCount = static_cast<int>(points - from) + 1,
            .starCount = static_cast<int>(to - from) + 1,
            .numberInName = step,
            .stageName = name};
  }
  return {};
}

std::string Grade::name() const {
  return stageName + trans(isInTopStage() ? "star_num" : "reduce_num", numberInName);
}

std::string gradeStageName(int stage) {
  for (const auto& [id, row] : tables()["ArenaGrade"].entries())
    if (row["stage"] == stage) return row["gradeName"].text();
  return "";
}

std::string gradeStagePicture(int stage, PictureSize size) {
  return std::string("Assets/MorvaneRes/Game/UI/Scene/Arena/Images/Main/") +
         (size == PictureSize::Large ? "Team" : "Mid_Team") + std::to_string(stage) + ".png";
}

void GradeIcon::initView(const Grade& grade) {
  icon->sprite = gradeStagePicture(grade.stage, size_);
  stars->clearChildrenNow();
  for (int i = 0; i < grade.starCount; ++i) {
    const double side = i - (grade.starCount - 1) / 2.0;
    addPart<Image>(*stars, "s" + std::to_string(i + 1))->position = {side * starSpacing,
                                                                     starRise * side * side};
  }
  light(grade.litStarCount);
}

void GradeIcon::light(int litStarCount) {
  const auto& all = stars->children();
  for (int i = 0; i < std::ssize(all); ++i)
    static_cast<Image&>(*all[i]).color = i < litStarCount ? litStar : greyStar;
}

std::shared_ptr<Node> GradeIcon::star(int number) const { return stars->find("s" + std::to_string(number)); }

void GradeBadge::initView(const Grade& newGrade) {
  icon->show();
  icon->initView(newGrade);
  grade->set("(" + newGrade.name() + ")");
}

void GradeBadge::clear() {
  icon->hide();
  grade->set("--");
}

}  // namespace club::arena
