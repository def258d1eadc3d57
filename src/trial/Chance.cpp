#include "trial/Chance.h"

#include <cmath>

#include "libs/Random.h"

namespace club {

namespace {

double nextDrawNumber(const TrialClub& club) { return club.modeState("chance").add("drawn", 1).num(); }

}  // namespace

bool randomlyHappens(const TrialClub& club, double probability) {
  return Random(static_cast<uint64_t>(nextDrawNumber(club))).coin(probability);
}

// The golden ratio spreads the results evenly, so that no player waits long for a rare prize.
Value randomKey(const TrialClub& club, const Value& weights) {
  constexpr double goldenRatio = 0.6180339887498949;
  const double drawNumber = nextDrawNumber(club);
  double total = 0;
  for (const auto& [key, weight] : weights.entries()) total += weight.num();
  double remainingWeight = std::fmod(drawNumber * goldenRatio, 1) * total;
  Value chosenKey;
  for (const auto& [key, weight] : weights.entries()) {
    if (weight.num() <= 0) continue;
    chosenKey = key;
    if ((remainingWeight -= weight.num()) < 0) break;
  }
  return chosenKey;
}

Value nextInCycle(const TrialClub& club, const std::string& cycleName, const Value& list) {
  if (list.size() == 0) return {};
  const Value turns = club.modeState("turns");
  const auto turn = static_cast<size_t>(turns[cycleName].toint()) % list.size();
  turns.set(cycleName, (turn + 1) % list.size());
  return list[turn];
}

}  // namespace club
