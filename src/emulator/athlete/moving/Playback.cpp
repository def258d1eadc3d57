#include "emulator/athlete/moving/Playback.h"

#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/moving/AutoMotion.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- Motion ----

void blendLast(Athlete& athlete, Time elapsed, ClipPose& move) {
  ClipQueue& clips = athlete.clips;
  if (!clips.previous) return;
  const PreviousClip& last = *clips.previous;
  const Time lastElapsed = now(athlete) - last.startTime;
  const int remainingFrames = last.transitionFrame - elapsed;
  if (clips.current.disableTransition || last.isAutoMotion || lastElapsed > last.clip->totalFrame ||
      remainingFrames < 0) {
    clips.previous.reset();
    return;
  }
  const double lastWeight = (2 * remainingFrames + 1) / (2.0 * last.transitionFrame);
  const ClipPose lastMove = lerpDelta(*last.clip, lastElapsed);
  move = {lerp(move.position, lastMove.position, lastWeight),
          num::lerp(move.rotation, lastMove.rotation, lastWeight)};
}

void playRootMotion(Athlete& athlete, Time elapsed) {
  ClipPose move = lerpDelta(*athlete.clips.current.clip, elapsed);
  blendLast(athlete, elapsed, move);
  athlete.position = positionAtOffset(athlete, move.position);
  if (move.rotation != 0) athlete.bodyDirection = rotate(athlete.bodyDirection, move.rotation);
}

// ---- Ball touches ----

BallOutput kindOfLastTouch(const Ball& ball) {
  if (const PassTask* pass = ball.currentPass())
    return pass->type == PassType::Ground ? BallOutput::PassGround : BallOutput::PassHigh;
  return ball.taskAs<ShootAndSaveTask>() ? BallOutput::Shoot : BallOutput::Dribble;
}

void touchBall(Athlete& athlete, Vec2 offset, double height, BallOutput kind) {
  Ball& matchBall = ball(athlete);
  matchBall.position = positionAtOffset(athlete, offset);
  matchBall.height = height;
  matchBall.output = kind;
  if (kind == BallOutput::PassHigh || kind == BallOutput::Shoot)
    matchBall.outputAnimation = athlete.clips.current.clip;
}

void announceStrike(Athlete& athlete, const Clip& clip) {
  Ball& matchBall = ball(athlete);
  const ClipPose strike = lerpDelta(clip, clip.lastTouch);
  matchBall.nextPosition = positionAtOffset(athlete, strike.position) +
                           vyrotate(clip.lastTouchBallOffset, rotate(athlete.bodyDirection, strike.rotation));
  matchBall.nextHeight = clip.lastTouchBallHeight;
  matchBall.nextOutput = BallOutput::ShootPause;
}

void adjustBallAnimation(Athlete& athlete) {
  const QueuedClip* entry = athlete.clips.currentClip();
  Ball& matchBall = ball(athlete);
  if (!entry || !entry->hasBall) return;
  if (!athlete.hasBall && matchBall.owner != &athlete && matchBall.outputOwner != &athlete) return;
  if (matchBall.owner) matchBall.outputOwner = matchBall.owner;

  const Clip& clip = *entry->clip;
  const Time elapsed = now(athlete) - entry->startTime;
  if (clip.hasBallTouch() && elapsed == clip.lastTouch) {
    touchBall(athlete, clip.lastTouchBallOffset, clip.lastTouchBallHeight, kindOfLastTouch(matchBall));
  } else if (clip.hasBallTouch() && elapsed == clip.firstTouch) {
    touchBall(athlete, clip.firstTouchBallOffset, clip.firstTouchBallHeight,
              entry->label == ClipLabel::Save ? BallOutput::Save : BallOutput::Internal);
  }
  if (athlete.outputs.is<output::ShootPause>()) announceStrike(athlete, clip);
}

// ---- The next clip ----

void startNext(ClipQueue& clips) {
  QueuedClip& next = clips.queue.front();
  next.hasStarted = true;
  if (clips.hasCurrentClip) {
    const QueuedClip& ended = clips.current;
    const int transitionFrame = ended.clip->totalFrame - ended.clip->transition;
    clips.previous = {ended.clip,         ended.startTime,       transitionFrame,
                      ended.isAutoMotion, ended.motion.moveType, ended.motion.speed};
  }
  clips.current = next;
  clips.hasCurrentClip = true;
}

}  // namespace

void playAnimation(Athlete& athlete) {
  ClipQueue& clips = athlete.clips;
  if (!clips.hasCurrentClip) return;
  const Time elapsed = now(athlete) - clips.current.startTime;
  if (clips.current.isAutoMotion) {
    advanceAutoMotion(athlete, elapsed);
  } else {
    playRootMotion(athlete, elapsed);
  }
  const bool isOver = elapsed >= clips.current.time;
  if (isOver && !clips.queue.empty() && clips.queue.front().hasStarted) clips.queue.erase(0);
}

void adjustCurrentAnimation(Athlete& athlete) {
  adjustBallAnimation(athlete);
  ClipQueue& clips = athlete.clips;
  if (clips.queue.empty()) return;
  const QueuedClip& next = clips.queue.front();
  if (next.hasStarted || next.startTime > now(athlete)) return;
  startNext(clips);
  athlete.bodyDirection = clips.current.startBodyDirection;
  adjustBallAnimation(athlete);
}

}  // namespace emulator
