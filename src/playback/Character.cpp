#include "playback/Character.h"

#include <algorithm>

namespace club::playback {
namespace {

constexpr double upperBodyTime = 1;  // in seconds
constexpr double maxTurnTime = 0.4;
constexpr double modelHeight = 180;  // in centimetres

}  // namespace

double GazeAction::weightAt(double time) const {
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

const GazeAction* Character::currentGazeAction(double matchTime) const {
  const GazeAction* current = nullptr;
  // The actions are in order of time, so the last match is the current one.
  for (const GazeAction& gaze : gazeActions)
    if (gaze.startTime <= matchTime) current = &gaze;
  return current;
}

void Character::advance(double seconds, double matchTime) {
  elapsedClipTime += seconds;
  upperBodyTimeLeft = std::max(upperBodyTimeLeft - seconds, 0.0);
  while (gazeActions.size() > 1 && gazeActions[1].startTime <= matchTime) gazeActions.pop_front();
  if (!gazeActions.empty() && gazeActions.front().startTime + gazeActions.front().duration <= matchTime)
    gazeActions.pop_front();
}

}  // namespace club::playback
