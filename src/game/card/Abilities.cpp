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

struct PentagonValues {
  std::vector<double> innerValues, outerValues;
  double maxValue;

  explicit PentagonValues(const std::vector<Corner>& corners) {
    for (const Corner& corner : corners)
      innerValues.push_back(corner.inner), outerValues.push_back(corner.outer);
    maxValue = std::ranges::max(outerValues);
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
  for (int i = 1; i <= attributeCount; ++i) {
    const auto part = [&](const char* stem) { return addPart<Text>(*this, stem + std::to_string(i)); };
    rows_.push_back({.name = part("name"), .figure = part("value"), .plus = part("plus")});
  }
}

void Abilities::initView(const std::vector<Corner>& corners) {
  animation_.stop();
  const PentagonValues values(corners);
  inner->initView(values.innerValues, values.maxValue);
  outer->initView(values.outerValues, values.maxValue);
  paint(values.maxValue);
  fillRows(corners);
}

void Abilities::moveTo(const std::vector<Corner>& corners) {
  const PentagonValues values(corners);
  paint(values.maxValue);
  fillRows(corners);
  animation_ = run([this, values]() -> Task<> {
    co_await inner->moveTo(values.innerValues, values.maxValue);
    co_await outer->moveTo(values.outerValues, values.maxValue);
  });
}

void Abilities::paint(double maxValue) {
  if (isColoredByHighestValue) inner->color = outer->color = RadarChart::scaleFor(maxValue).color;
}

void Abilities::fillRows(const std::vector<Corner>& corners) {
  for (size_t i = 0; i < rows_.size() && i < corners.size(); ++i) {
    rows_[i].name->set(trans(std::string(corners[i].attribute)));
    rows_[i].figure->set(corners[i].figure);
    rows_[i].plus->set(corners[i].plus);
  }
}

LABELS({"abilities", "attributes"}, {"abilities/value", ""}, {"abilities/plus", " #"});
ROLES({"abilities/plus", suffixRole});

}  // namespace club
