#include "playback/Character.h"

#include <algorithm>

namespace club::playback {
namespace {

constexpr double upperBodyTime = 1;  // in seconds
constexpr double maxTurnTime = 0.4;
constexpr double modelHeight = 180;  // in centimetres

}  // namespace

double LookAction::weightAt(double time) const {
  const double turnTime = std::min(duration, maxTurnTime);
  const double fraction = turnTime > 0 ? std::clamp((time - startTime) / turnTime, 0.0, 1.0) : 1;
  return startWeight + (targetWeight - startWeight) * fraction;
}

double Character::heightScale() const {
  const double height = look["height"].num();
  return hasStandardHeight || height == 0 ? 1 : height / modelHeight;
}

void Character::play(const Action& newAction) {
  action = newAction;
  if (!newAction.clip) return;
  clip = newAction.clip->name;
  elapsedClipTime = newAction.clipOffset;
}

void Character::play(const UpperBodyAction& newAction) {
  upperBodyAction = newAction;
  upperBodyTimeLeft = upperBodyTime;
}

const LookAction* Character::currentLookAction(double matchTime) const {
  const LookAction* current = nullptr;
  for (const LookAction& look : lookActions)
    if (look.startTime <= matchTime) current = &look;
  return current;
}

void Character::advance(double seconds, double matchTime) {
  elapsedClipTime += seconds;
  upperBodyTimeLeft = std::max(upperBodyTimeLeft - seconds, 0.0);
  while (lookActions.size() > 1 && lookActions[1].startTime <= matchTime) lookActions.pop_front();
  if (!lookActions.empty() && lookActions.front().startTime + lookActions.front().duration <= matchTime)
    lookActions.pop_front();
}

}  // namespace club::playback
