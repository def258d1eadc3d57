#include "game/card/Abilities.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "game/card/CardStrength.h"
#include "tessel/control/addPart.h"

namespace club {
namespace {

constexpr std::string_view fieldCorners[] = {"shoot", "dribble", "steal", "intercept", "pass"},
                           keeperCorners[] = {"goalkeeping", "composure", "commanding", "anticipation",
                                              "launching"},
                           fieldRows[] = {"shoot", "intercept", "steal", "dribble", "pass"},
                           keeperRows[] = {"goalkeeping", "anticipation", "commanding", "composure",
                                           "launching"};

// All that is drawn fits the smallest of these; beyond them the highest figure touches the edge.
constexpr double scales[] = {100, 300, 900, 2700, 8100, 24300};
constexpr Color green{0.58, 0.86, 0.25};

double scaleFor(double highest) {
  const double* scale = std::ranges::lower_bound(scales, highest);
  return scale == std::end(scales) ? highest : *scale;
}

}  // namespace

Attributes cornersOf(const CardModel& card) {
  if (card.isGKPlayer()) return keeperCorners;
  return fieldCorners;
}

Attributes attributeRows(const CardModel& card) {
  if (card.isGKPlayer()) return keeperRows;
  return fieldRows;
}

std::vector<Corner> abilitiesOf(const CardModel& card) {
  const CardStrength strength(card);
  std::vector<Corner> corners;
  for (const std::string_view attribute : cornersOf(card)) {
    const double sum = strength.getAbility(attribute).sum();
    corners.push_back({attribute, sum, sum, sum});
  }
  return corners;
}

Abilities::Abilities() {
  inner->color = green;
  const auto names = addParts<Text>(*this, "name", 5), figures = addParts<Text>(*this, "value", 5),
             plus = addParts<Text>(*this, "plus", 5);
  for (size_t i = 0; i < names.size(); ++i) lines_.push_back({names[i], figures[i], plus[i]});
}

void Abilities::initView(const std::vector<Corner>& corners) {
  double highest = 0;
  for (const Corner& corner : corners) highest = std::max({highest, corner.inner, corner.outer});
  const double scale = scaleFor(highest);
  inner->corners.clear();
  outer->corners.clear();
  for (size_t i = 0; i < lines_.size() && i < corners.size(); ++i) {
    const Corner& corner = corners[i];
    inner->corners.push_back(std::sqrt(corner.inner / scale));
    outer->corners.push_back(std::sqrt(corner.outer / scale));
    lines_[i].name->set(trans(std::string(corner.attribute)));
    lines_[i].figure->set(corner.figure);
    lines_[i].plus->set(corner.plus);
  }
}

}  // namespace club
