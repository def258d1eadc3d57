// Which clip an athlete plays next, and the queue of those that wait.
#pragma once

#include <initializer_list>
#include <span>

#include "emulator/animations/ClipTable.h"
#include "emulator/athlete/moving/AutoMotion.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/libs/SmallVec.h"
#include "emulator/state/Match.h"

namespace emulator {

// ---- Queue ----

// Plans the entry behind those that wait and answers it, to be completed by the caller.
ClipEntry& pushAnimation(Athlete& athlete, const ClipEntry& entry);
// The usual case; a start direction of zero means the one that he will have.
ClipEntry& pushAnimation(Athlete& athlete, const Clip& clip, bool hasBall, Vec2 startBodyDirection = {},
                         bool uninterruptible = false);

inline bool canBeInterruptible(const Athlete& athlete) {
  const auto& queue = athlete.clips.queue;
  return queue.empty() || !queue.front().uninterruptible;
}
// Unless the clip at the head is uninterruptible: empties the queue, and he decides anew in his next update.
void stopAnimation(Athlete& athlete, bool force = false);
void stopEnemyGkAnimation(Athlete& athlete);
void clearQueue(Athlete& athlete);  // keeps what he is about to do

// So that the movement may end early.
inline bool hasArrived(const Athlete& athlete, const ClipEntry& movement) {
  return num::lt(sqrdist(athlete.position, athlete.targetPosition), 0.01) && movement.isAutoMotion &&
         isNonTurn(movement.motion.moveType) && !isStayAnimation(*movement.clip);
}
// Nothing left to play at that time.
inline bool isAnimationEnd(const Athlete& athlete, Time time) {
  const auto& queue = athlete.clips.queue;
  if (queue.size() != 1) return queue.empty();
  const ClipEntry& entry = queue.front();
  return time - entry.startTime >= entry.time || hasArrived(athlete, entry);
}
// An order to move may replace what he does now.
inline bool mayMove(const Athlete& athlete) {
  constexpr Time shortestMove = 0.2_s;
  const Time now = athlete.match->currentTime;
  const ClipEntry* current = athlete.clips.currentEntry();
  const Time needed = current && isTurn(current->motion.moveType) ? turnTime + 1 : shortestMove;
  const bool canBeBroken = canBeInterruptible(athlete) && (!current || now - current->startTime >= needed);
  return canBeBroken || isAnimationEnd(athlete, now);
}
// His present clip was chosen for one of these purposes.
inline bool isPlaying(const Athlete& athlete, std::initializer_list<ClipLabel> labels) {
  const ClipEntry* current = athlete.clips.currentEntry();
  return current && contains(labels, current->label);
}
// The moment at which a pass or shot leaves the foot.
bool isBallOut(const Athlete& athlete, Time time);

// ---- Choice ----

// The clips of the tag that may follow his present one; there may be none.
std::span<const ClipId> nextClips(const Athlete& athlete, Tag tag);
// The same, or the whole tag when there are none.
std::span<const ClipId> followUpClips(const Athlete& athlete, Tag tag);

// One of the clips, all alike; null only for an empty list. One draw.
const Clip* selectAnimation(Athlete& athlete, std::span<const ClipId> clips);

// The same among those that pass the filter, or among all when none passes.
template <class Filter>
const Clip* selectAnimation(Athlete& athlete, std::span<const ClipId> clips, Filter passes) {
  SmallVec<ClipId, 256> fitting;
  for (const ClipId id : clips) {
    if (passes(clip(id))) fitting.push_back(id);
  }
  return selectAnimation(athlete, fitting.empty() ? clips : std::span<const ClipId>(fitting));
}

const Clip& selectAndPushAnimation(Athlete& athlete, Tag tag, bool hasBall);

// A clip that can send the ball toward the target: its ball direction fits and the ball is touched on the
// pitch.
bool canSendBallToward(const Athlete& athlete, const Clip& clip, Vec2 target);
const Clip* selectPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target);
void selectAndPushPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target);

// Where the clip would put him, were it played next; and where he would face.
Vec2 getAnimationTargetPosition(const Athlete& athlete, const Clip& clip);  // from his pose
Vec2 endPosition(const Athlete& athlete, const Clip& clip);                 // on the pitch
Vec2 endFacing(const Athlete& athlete, const Clip& clip);
Vec2 currentEndPosition(const Athlete& athlete);  // of his present clip; his position when he has none

}  // namespace emulator
