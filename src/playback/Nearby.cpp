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

template <class Counts>
Neighbour nearest(const Characters& characters, Slot slot, Counts counts) {
  Neighbour best;
  const Vec3 from = characters[slot].pose.position;
  for (const Slot other : allSlots) {
    const Vec3 offset = flat(characters[other].pose.position - from);
    if (other != slot && dot(offset, offset) < best.sqrDistance && counts(other, offset))
      best = {other, dot(offset, offset)};
  }
  return best;
}

}  // namespace

Slot nearestOpponent(const Characters& characters, Slot slot, double radius) {
  const Neighbour rival = nearest(characters, slot, [&](Slot other, Vec3) { return isRival(slot, other); });
  return rival.sqrDistance <= radius * radius ? rival.slot : Slot{};
}

TeammatesAhead findClosestTeammateAhead(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  const auto ahead = [&](bool onRight) {
    return nearest(characters, slot, [&](Slot other, Vec3 offset) {
      return !isRival(slot, other) && dot(facing, offset) >= 0 && (cross(facing, offset).y > 0) == onRight;
    });
  };
  return {ahead(false), ahead(true)};
}

Neighbour findClosestRivalBehind(const Characters& characters, Slot slot) {
  const Vec3 facing = forward(characters[slot].pose.yaw);
  return nearest(characters, slot,
                 [&](Slot other, Vec3 offset) { return isRival(slot, other) && dot(facing, offset) <= 0; });
}

bool isRunningForward(std::string_view clip) { return isOneOf(forwardClips, clip); }
bool isRunningLeftward(std::string_view clip) { return isOneOf(leftwardClips, clip); }
bool isRunningRightward(std::string_view clip) { return isOneOf(rightwardClips, clip); }

}  // namespace club::playback
