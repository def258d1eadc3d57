#include "game/card/Abilities.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/card/CardStrength.h"
#include "host/Labels.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr std::string_view fieldCorners[] = {"shoot", "dribble", "steal", "intercept", "pass"},
                           keeperCorners[] = {"goalkeeping", "composure", "commanding", "anticipation",
                                              "launching"},
                           fieldRows[] = {"shoot", "intercept", "steal", "dribble", "pass"},
                           keeperRows[] = {"goalkeeping", "anticipation", "commanding", "composure",
                                           "launching"};
constexpr Color green{0.58, 0.86, 0.25};

struct Reach {
  std::vector<double> now, then;
  double greatest;

  explicit Reach(const std::vector<Corner>& corners) {
    for (const Corner& corner : corners) now.push_back(corner.inner), then.push_back(corner.outer);
    greatest = std::ranges::max(then);
  }
};

}  // namespace

Attributes attributesInPentagonOrder(const CardModel& card) {
  if (card.isGKPlayer()) return keeperCorners;
  return fieldCorners;
}

Attributes attributesInListOrder(const CardModel& card) {
  if (card.isGKPlayer()) return keeperRows;
  return fieldRows;
}

std::vector<Corner> pentagonCorners(const CardModel& card) {
  const CardStrength strength(card);
  std::vector<Corner> corners;
  for (const std::string_view attribute : attributesInPentagonOrder(card)) {
    const double sum = strength.getAbility(attribute).sum();
    corners.push_back({attribute, sum, sum, sum});
  }
  return corners;
}

Abilities::Abilities() {
  inner->color = green;
  for (int i = 1; i <= 5; ++i) {
    const auto part = [&](const char* stem) { return addPart<Text>(*this, stem + std::to_string(i)); };
    lines_.push_back({.name = part("name"), .figure = part("value"), .plus = part("plus")});
  }
}

void Abilities::initView(const std::vector<Corner>& corners) {
  animation_.stop();
  const Reach reach(corners);
  inner->initView(reach.now, reach.greatest);
  outer->initView(reach.then, reach.greatest);
  paint(reach.greatest);
  fillRows(corners);
}

void Abilities::moveTo(const std::vector<Corner>& corners) {
  const Reach reach(corners);
  paint(reach.greatest);
  fillRows(corners);
  animation_ = run([this, reach]() -> Task<> {
    co_await inner->moveTo(reach.now, reach.greatest);
    co_await outer->moveTo(reach.then, reach.greatest);
  });
}

void Abilities::paint(double greatest) {
  if (colorsByHighestValue) inner->color = outer->color = Polygon::scaleFor(greatest).color;
}

void Abilities::fillRows(const std::vector<Corner>& corners) {
  for (size_t i = 0; i < lines_.size() && i < corners.size(); ++i) {
    lines_[i].name->set(trans(std::string(corners[i].attribute)));
    lines_[i].figure->set(corners[i].figure);
    lines_[i].plus->set(corners[i].plus);
  }
}

LABELS({"abilities/value", ""}, {"abilities/plus", ""});

}  // namespace club
