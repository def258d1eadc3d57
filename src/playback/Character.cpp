#include "playback/Character.h"

#include <algorithm>

namespace club::playback {
namespace {

constexpr double upperBodyTime = 1;  // in seconds; all upper-body clips are shorter
constexpr double longestTurn = 0.4;
constexpr double modelHeight = 180;  // in centimetres

}  // namespace

double LookAction::weightAt(double time) const {
  const double turning = std::min(duration, longestTurn);
  const double part = turning > 0 ? std::clamp((time - startTime) / turning, 0.0, 1.0) : 1;
  return startWeight + (targetWeight - startWeight) * part;
}

double Character::size() const {
  const double height = look["height"].num();
  return hasStandardHeight || height == 0 ? 1 : height / modelHeight;
}

void Character::play(const Action& started) {
  action = started;
  if (!started.clip) return;
  clip = started.clip->name;
  elapsedClipTime = started.clipOffset;
}

void Character::play(const UpperBodyAction& started) {
  upperBodyAction = started;
  upperBodyTimeLeft = upperBodyTime;
}

const LookAction* Character::currentLook(double matchTime) const {
  const LookAction* current = nullptr;
  for (const LookAction& queued : looks)
    if (queued.startTime <= matchTime) current = &queued;
  return current;
}

void Character::advance(double seconds, double matchTime) {
  elapsedClipTime += seconds;
  upperBodyTimeLeft = std::max(upperBodyTimeLeft - seconds, 0.0);
  while (looks.size() > 1 && looks[1].startTime <= matchTime) looks.pop_front();
  if (!looks.empty() && looks.front().startTime + looks.front().duration <= matchTime) looks.pop_front();
}

}  // namespace club::playback
