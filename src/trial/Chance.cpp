#include "trial/Chance.h"

#include <cmath>

namespace club {

Value drawn(const TrialClub& club, const Value& weights) {
  constexpr double golden = 0.6180339887498949;
  const double draw = club.modeState("chance").add("drawn", 1).num();
  double total = 0;
  for (const auto& [key, weight] : weights.entries()) total += weight.num();
  double left = std::fmod(draw * golden, 1) * total;
  Value last;
  for (const auto& [key, weight] : weights.entries()) {
    if (weight.num() <= 0) continue;
    last = key;
    if ((left -= weight.num()) < 0) break;
  }
  return last;
}

Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list) {
  if (list.size() == 0) return {};
  const Value turns = club.modeState("turns");
  const auto turn = static_cast<size_t>(turns[cycleName].toint()) % list.size();
  turns.set(cycleName, (turn + 1) % list.size());
  return list[turn];
}

}  // namespace club
