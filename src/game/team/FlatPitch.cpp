#include "game/team/FlatPitch.h"

#include <algorithm>

#include "tessel/control/addPart.h"

namespace club::team {
namespace {

constexpr Vec2 pitchSize{620, 430};

std::vector<Value::Entry> startersInOrder(const Value& team) {
  std::vector<Value::Entry> starters;
  for (const Value::Entry& starter : team["init"].entries())
    if (starter.value.isTruthy()) starters.push_back(starter);
  std::ranges::sort(starters, {}, [](const Value::Entry& starter) { return starter.key.num(); });
  return starters;
}

}  // namespace

void FlatPitch::initView(const Value& team, const std::function<CardModel(const Value& pcid)>& cardOf,
                         const Value& matchId) {
  clearChildren();
  for (const auto& [position, pcid] : startersInOrder(team)) {
    const CardModel card = cardOf(pcid);
    if (!card.exists()) continue;
    const auto token = addPart<PitchToken>(*this, position.text());
    token->initView({.card = card,
                     .place = {Group::Starter, position.toint()},
                     .matchId = matchId,
                     .canBeLifted = false});
    token->placeOnFlatPitch(pitchSize, team["formationID"]);
    token->clicked = [this](const PitchToken& clickedToken) { clicked(clickedToken.content().card); };
  }
}

std::vector<Value> starterPcidsOf(const Value& team) {
  std::vector<Value> ids;
  for (const auto& [position, pcid] : startersInOrder(team)) ids.push_back(pcid);
  return ids;
}

}  // namespace club::team
