// Selects the clips that an athlete plays, and puts them into his queue.
#pragma once

#include <initializer_list>
#include <span>

#include "emulator/animations/ClipTable.h"
#include "emulator/athlete/moving/AutoMotion.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/libs/FixedVec.h"
#include "emulator/state/Match.h"

namespace emulator {

// ---- Queue ----

QueuedClip& pushAnimation(Athlete& athlete, const QueuedClip& entry);
// If `startBodyDirection` is zero, the athlete keeps facing the same way.
QueuedClip& pushAnimation(Athlete& athlete, const Clip& clip, bool hasBall, Vec2 startBodyDirection = {},
                          bool uninterruptible = false);

inline bool isInterruptible(const Athlete& athlete) {
  const auto& queue = athlete.clips.queue;
  return queue.empty() || !queue.front().uninterruptible;
}
// Also ends the athlete's current task. Without `force`, does nothing during an uninterruptible clip.
void stopAnimation(Athlete& athlete, bool force = false);
void stopEnemyGkAnimation(Athlete& athlete);
void clearClipQueue(Athlete& athlete);

inline bool hasArrived(const Athlete& athlete, const QueuedClip& movement) {
  return num::lt(sqrdist(athlete.position, athlete.targetPosition), 0.01) && movement.isAutoMotion &&
         isNonTurn(movement.motion.moveType) && !isStandingClip(*movement.clip);
}
inline bool hasAnimationEnded(const Athlete& athlete, Time time) {
  const auto& queue = athlete.clips.queue;
  if (queue.size() != 1) return queue.empty();
  const QueuedClip& entry = queue.front();
  return time - entry.startTime >= entry.time || hasArrived(athlete, entry);
}
inline bool canStartMove(const Athlete& athlete) {
  constexpr Time minMoveTime = 0.2_s;
  const Time now = athlete.match->currentTime;
  const QueuedClip* current = athlete.clips.currentClip();
  const Time minDuration = current && isTurn(current->motion.moveType) ? turnTime + 1 : minMoveTime;
  const bool canBeInterrupted =
      isInterruptible(athlete) && (!current || now - current->startTime >= minDuration);
  return canBeInterrupted || hasAnimationEnded(athlete, now);
}
inline bool isPlaying(const Athlete& athlete, std::initializer_list<ClipLabel> labels) {
  const QueuedClip* current = athlete.clips.currentClip();
  return current && contains(labels, current->label);
}
// Returns whether the athlete kicks the ball at `time`.
bool isBallOut(const Athlete& athlete, Time time);

// ---- Choice ----

std::span<const ClipId> possibleNextClips(const Athlete& athlete, Tag tag);
std::span<const ClipId> possibleNextClipsOrAll(const Athlete& athlete, Tag tag);

const Clip* selectAnimation(Athlete& athlete, std::span<const ClipId> clips);

// Ignores the filter if no clip passes it.
template <class Filter>
const Clip* selectAnimation(Athlete& athlete, std::span<const ClipId> clips, Filter isSuitable) {
  FixedVec<ClipId, 256> fitting;
  for (const ClipId id : clips) {
    if (isSuitable(clip(id))) fitting.push_back(id);
  }
  return selectAnimation(athlete, fitting.empty() ? clips : std::span<const ClipId>(fitting));
}

const Clip& selectAndPushAnimation(Athlete& athlete, Tag tag, bool hasBall);

bool canSendBallToward(const Athlete& athlete, const Clip& clip, Vec2 target);
const Clip* selectPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target);
void selectAndPushPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target);

Vec2 endPosition(const Athlete& athlete, const Clip& clip);
Vec2 endBodyDirection(const Athlete& athlete, const Clip& clip);
Vec2 positionAfterCurrentClip(const Athlete& athlete);

}  // namespace emulator
