#include "playback/Nearby.h"

#include <algorithm>

namespace club::playback {
namespace {

constexpr std::string_view forwardClips[] = {"B_R001",   "B_R001_1", "B_R001_2", "B_R001_3", "B_R001_4",
                                             "B_R001_5", "B_R001_6", "B_R001_7", "B_R001_8", "B_R001_9"};
constexpr std::string_view leftwardClips[] = {"B_R007",   "B_R007_1", "B_R007_3", "B_R009",
                                              "B_R009_1", "B_R009_2", "B_R022_1", "B_R024_2",
                                              "B_R025",   "B_R025_2", "B_R034"};
constexpr std::string_view rightwardClips[] = {"B_R006",   "B_R006_1", "B_R006_3", "B_R008",
                                               "B_R008_1", "B_R008_2", "B_R023_1", "B_R026",
                                               "B_R026_2", "B_R027",   "B_R035"};

template <class Clips>
bool isOneOf(const Clips& clips, std::string_view clip) {
  return std::ranges::find(clips, clip) != std::ranges::end(clips);
}

template <class IsCandidate>
Neighbour nearest(const Characters& characters, Slot slot, IsCandidate isCandidate) {
  Neighbour best;
  const Vec3 from = characters[slot].pose.position;
  for (const Slot candidate : athleteSlots) {
    const Vec3 offset = flat(characters[candidate].pose.position - from);
    if (candidate != slot && dot(offset, offset) < best.sqrDistance && isCandidate(candidate, offset))
      best = {candidate, dot(offset, offset)};
  }
  return best;
}

}  // namespace

Slot findClosestOpponent(const Characters& characters, Slot slot, double radius) {
  const Neighbour opponent =
      nearest(characters, slot, [&](Slot candidate, Vec3) { return areOpponents(slot, candidate); });
  return opponent.sqrDistance <= radius * radius ? opponent.slot : Slot{};
}

ClosestTeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  const auto nearestAhead = [&](bool isRight) {
    return nearest(characters, slot, [&](Slot candidate, Vec3 offset) {
      return !areOpponents(slot, candidate) && dot(facing, offset) >= 0 &&
             (cross(facing, offset).y > 0) == isRight;
    });
  };
  return {nearestAhead(false), nearestAhead(true)};
}

Neighbour findClosestOpponentBehind(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  return nearest(characters, slot, [&](Slot candidate, Vec3 offset) {
    return areOpponents(slot, candidate) && dot(facing, offset) <= 0;
  });
}

bool isRunningForward(std::string_view clip) { return isOneOf(forwardClips, clip); }
bool isRunningLeftward(std::string_view clip) { return isOneOf(leftwardClips, clip); }
bool isRunningRightward(std::string_view clip) { return isOneOf(rightwardClips, clip); }

}  // namespace club::playback
