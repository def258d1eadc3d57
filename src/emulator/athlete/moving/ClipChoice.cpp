#include "emulator/athlete/moving/ClipChoice.h"

#include <utility>

#include "emulator/animations/ClipMath.h"
#include "emulator/behaviorTree/Tree.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr std::size_t maxQueueSize = decltype(ClipQueue::queue)::capacity();

void planStart(const Athlete& athlete, const QueuedClip* previous, QueuedClip& entry) {
  Vec2 facing = athlete.bodyDirection;
  if (previous) {
    entry.startTime = previous->startTime + previous->time;
    entry.startPosition =
        previous->startPosition + vyrotate(previous->clip->targetPosition(), previous->startBodyDirection);
    facing = rotate(previous->startBodyDirection, previous->clip->targetRotation());
  } else {
    entry.startTime = now(athlete);
    entry.startPosition = athlete.position;
  }
  if (sqrmagnitude(entry.startBodyDirection) == 0) entry.startBodyDirection = facing;
}

// Relative to the athlete's pose
Vec2 getAnimationTargetPosition(const Athlete& athlete, const Clip& clip) {
  const QueuedClip* current = athlete.clips.currentClip();
  return current && !current->disableTransition ? calcTransitionTarget(*current->clip, clip).position
                                                : clip.targetPosition();
}

bool canSendBallAt(const Athlete& athlete, const Clip& clip, double angle) {
  return fits(clip.outAngle, angle) &&
         field::isInside(positionAtOffset(athlete, clip.firstTouchBallPosition));
}

double angleToward(const Athlete& athlete, Vec2 target) {
  return sangle(athlete.bodyDirection, target - athlete.position);
}

}  // namespace

// ---- Queue ----

QueuedClip& pushAnimation(Athlete& athlete, const QueuedClip& newEntry) {
  auto& queue = athlete.clips.queue;
  if (queue.size() == maxQueueSize) {
    fault(athlete, "has too many clips waiting");
    queue.pop_back();
  }
  const QueuedClip* const previous = queue.empty() ? nullptr : &queue.back();
  queue.push_back(newEntry);
  QueuedClip& entry = queue.back();
  if (!entry.clip) {
    fault(athlete, "has no clip to play");
    entry.clip = &clip(clipsWithTag(Tag::Stay)[0]);
  }
  if (entry.time == 0) entry.time = entry.clip->time;
  planStart(athlete, previous, entry);
  const Vec2 end =
      entry.isAutoMotion ? entry.clip->targetPosition() : getAnimationTargetPosition(athlete, *entry.clip);
  entry.targetPosition = entry.startPosition + vyrotate(end, entry.startBodyDirection);
  return entry;
}
QueuedClip& pushAnimation(Athlete& athlete, const Clip& clip, bool hasBall, Vec2 startBodyDirection,
                          bool uninterruptible) {
  return pushAnimation(athlete, {.clip = &clip,
                                 .hasBall = hasBall,
                                 .uninterruptible = uninterruptible,
                                 .startBodyDirection = startBodyDirection});
}

void stopAnimation(Athlete& athlete, bool force) {
  if (!force && !isInterruptible(athlete)) return;
  clearClipQueue(athlete);
  resetBehavior(athlete);
}

void stopEnemyGkAnimation(Athlete& athlete) { stopAnimation(athlete.enemyTeam->goalkeeper()); }

void clearClipQueue(Athlete& athlete) { athlete.clips.queue.clear(); }

bool isBallOut(const Athlete& athlete, Time time) {
  const auto& queue = athlete.clips.queue;
  return !queue.empty() && queue.front().clip->lastTouch == time - queue.front().startTime;
}

// ---- Choice ----

std::span<const ClipId> possibleNextClips(const Athlete& athlete, Tag tag) {
  const QueuedClip* current = athlete.clips.currentClip();
  return current ? possibleNextClips(current->clip->id, tag) : std::span<const ClipId>{};
}

std::span<const ClipId> possibleNextClipsOrAll(const Athlete& athlete, Tag tag) {
  const auto next = possibleNextClips(athlete, tag);
  return next.empty() ? clipsWithTag(tag) : next;
}

const Clip* selectAnimation(Athlete& athlete, std::span<const ClipId> clips) {
  const auto chosen = selector::randomSelect(clips, rng(athlete));
  return chosen ? &clip(*chosen) : nullptr;
}

const Clip& selectAndPushAnimation(Athlete& athlete, Tag tag, bool hasBall) {
  const Clip& chosen = *selectAnimation(athlete, possibleNextClipsOrAll(athlete, tag));
  pushAnimation(athlete, chosen, hasBall);
  return chosen;
}

bool canSendBallToward(const Athlete& athlete, const Clip& clip, Vec2 target) {
  return canSendBallAt(athlete, clip, angleToward(athlete, target));
}

const Clip* selectPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target) {
  const double angle = angleToward(athlete, target);
  return selectAnimation(athlete, possibleNextClipsOrAll(athlete, tag),
                         [&](const Clip& clip) { return canSendBallAt(athlete, clip, angle); });
}

void selectAndPushPassAnimationByTargetPosition(Athlete& athlete, Tag tag, Vec2 target) {
  const Clip* chosen = std::exchange(athlete.manual.passAnimation, nullptr);
  if (!chosen) chosen = selectPassAnimationByTargetPosition(athlete, tag, target);
  pushAnimation(athlete, *chosen, true);
}

Vec2 endPosition(const Athlete& athlete, const Clip& clip) {
  return positionAtOffset(athlete, getAnimationTargetPosition(athlete, clip));
}

Vec2 endBodyDirection(const Athlete& athlete, const Clip& clip) {
  return rotate(athlete.bodyDirection, clip.targetRotation());
}

Vec2 positionAfterCurrentClip(const Athlete& athlete) {
  const QueuedClip* current = athlete.clips.currentClip();
  return current ? current->targetPosition : athlete.position;
}

}  // namespace emulator
