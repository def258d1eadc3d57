#include "trial/Chance.h"

#include <cmath>

#include "libs/Random.h"

namespace club {

namespace {

double nextDrawNumber(const TrialClub& club) { return club.modeState("chance").add("drawn", 1).num(); }

// Each club has its own random numbers, because players would otherwise learn them from each other.
Random randomFor(const TrialClub& club, double drawNumber) {
  constexpr double maxDrawCount = 1e6;
  const double createdAt = std::abs(club.info["c_t"].num());  // a wrong date can be before 1970
  return Random(static_cast<uint64_t>(createdAt * maxDrawCount + drawNumber));
}

}  // namespace

bool randomlyHappens(const TrialClub& club, double probability) {
  return randomFor(club, nextDrawNumber(club)).coin(probability);
}

// The golden ratio spreads the results evenly, so that no player waits long for a rare prize.
Value randomKey(const TrialClub& club, const Value& weights) {
  constexpr double goldenRatio = 0.6180339887498949;
  const double drawNumber = nextDrawNumber(club);
  double total = 0;
  for (const auto& [key, weight] : weights.entries()) total += weight.num();
  const double start = randomFor(club, 0).real();
  double remainingWeight = std::fmod(start + drawNumber * goldenRatio, 1) * total;
  Value chosenKey;
  for (const auto& [key, weight] : weights.entries()) {
    if (weight.num() <= 0) continue;
    chosenKey = key;
    remainingWeight -= weight.num();
    if (remainingWeight < 0) break;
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
