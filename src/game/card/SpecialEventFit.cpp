#include "game/card/SpecialEventFit.h"

#include <algorithm>

#include "core/Tables.h"
#include "rules/TableConstants.h"

namespace club {
namespace {

std::vector<std::string> positionsOf(const CardModel& card, const Value& position) {
  if (!position.isAbsent()) return {position.text()};
  std::vector<std::string> positions;
  for (const Value& code : card.getPosition().items())
    for (const Value& number : tables()["Letter2NumPos"][code]["pos"].items())
      positions.push_back(number.text());
  return positions;
}

bool containsAny(const Value& field, const std::vector<std::string>& candidates) {
  if (!field.isList()) return std::ranges::count(candidates, field.text()) > 0;
  for (const Value& each : field.items())
    if (std::ranges::count(candidates, each.text()) > 0) return true;
  return false;
}

}  // namespace

SpecialEventFit specialEventFit(const CardModel& card, const Value& matchId, const Value& position) {
  const Value match = tables()["SpecificMatchBase"][matchId.text()];
  SpecialEventFit fit{.nation = match["nation"].isList() &&
                                containsAny(match["nation"], {card.getNation().text()})};
  std::vector<std::string> skills;
  for (const Value& skill : card.getSkills().items()) skills.push_back(skill["sid"].text());
  const std::vector<std::string> positions = positionsOf(card, position);
  for (int i = 1; i <= suitableProfilesPerSpecialEvent && !fit.suits(); ++i) {
    const std::string player = "player" + std::to_string(i);
    fit.skill =
        containsAny(match[player + "Location"], positions) && containsAny(match[player + "Skill"], skills);
  }
  fit.discount = fit.suits() ? 0 : match["attenuation"].toint();
  return fit;
}

}  // namespace club
