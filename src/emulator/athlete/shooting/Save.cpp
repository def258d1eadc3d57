#include "emulator/athlete/shooting/Save.h"

#include <algorithm>

#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/shooting/SaveMath.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double maxRandomHeight = 2;  // m
constexpr double maxSaveShare = 0.9;

constexpr double minParryOffset = 2 * field::halfGoalWidth, maxParryOffset = 0.8 * field::halfWidth;
constexpr double parrySpeedShare = 0.67;
constexpr double minParryOutSpeed = 10;  // m/s

bool isStopped(ShootResult result) { return result == ShootResult::Caught || result == ShootResult::Bounced; }

ShotPath pathOf(const ShootAction& shot, double startHeight, Rng& rng) {
  const double targetHeight =
      shot.targetPositionHeight ? *shot.targetPositionHeight : rng.real(0.1, maxRandomHeight);
  return {.start = shot.startPosition,
          .control = shot.controlPoint.value_or((shot.startPosition + shot.targetPosition) / 2),
          .target = shot.targetPosition,
          .startHeight = num::roundWithMinStep(startHeight, 0.1),
          .targetHeight = num::roundWithMinStep(targetHeight, 0.1),
          .duration = shot.flyDuration};
}

double shareAtSave(const ShotPath& path, ShootResult result, const Athlete& goalkeeper) {
  double share = calculateTimePercentAtSavePosition(path.start, path.control, path.target,
                                                    goalkeeper.position, goalkeeper.bodyDirection);
  if (num::le(share, 0)) share = 1;  // the shot doesn't pass the goalkeeper
  return std::min(share, isStopped(result) ? maxSaveShare : 1);
}

// ---- Timing of ball and goalkeeper ----

struct Meeting {
  ShotPath path;
  double share;  // of the path, when the ball reaches the goalkeeper
  BallPosition ball;
  const Clip& dive;
  bool isBallOnRight;
  Time touchTime = dive.firstTouch;  // counted from the kick

  // The goalkeeper's timing ignores that the ball slows down.
  double ballTime() const { return path.duration * share; }
  double reachTime() const { return seconds(dive.firstTouch); }
};

void waitForBall(Athlete& goalkeeper, Meeting& meeting, double duration) {
  static const Clip &right = clipNamed("E_R003_2"), &left = clipNamed("E_R004_2");
  QueuedClip& wait = pushAnimation(goalkeeper, meeting.isBallOnRight ? right : left, false);
  wait.time = std::max(1, frames(duration));
  meeting.touchTime += wait.time;
}

Vec2 positionForTouch(const Athlete& goalkeeper, const Meeting& meeting) {
  return meeting.ball.position - vyrotate(meeting.dive.firstTouchBallPosition, goalkeeper.bodyDirection);
}

void meetBall(Athlete& goalkeeper, Meeting& meeting) {
  ShotPath& path = meeting.path;
  if (num::le(meeting.reachTime() + 0.1, meeting.ballTime()))
    waitForBall(goalkeeper, meeting, meeting.ballTime() - meeting.reachTime());
  const double touchTime = seconds(meeting.touchTime);
  path.duration = touchTime / meeting.share;
  path.targetHeight = recalculateVerticalEndPoint(path.startHeight, path.targetHeight, meeting.ball.height,
                                                  touchTime, path.duration);
  meeting.ball.height =
      predictBallPositionHeight(meeting.ballTime(), path.duration, path.startHeight, path.targetHeight);
  goalkeeper.position = positionForTouch(goalkeeper, meeting);
}

void arriveTooLate(Athlete& goalkeeper, Meeting& meeting) {
  const Vec2 spot = positionForTouch(goalkeeper, meeting);
  // If he would reach past the ball, he starts from `spot`, so that his hand ends at its path.
  if (num::lt((goalkeeper.position.x - spot.x) * (goalkeeper.position.x - meeting.ball.position.x), 0))
    goalkeeper.position = spot;
  if (num::ge(meeting.ballTime(), meeting.reachTime()))
    waitForBall(goalkeeper, meeting, meeting.ballTime() + 0.1 - meeting.reachTime());
}

// ---- A parried ball ----

Vec2 drawParryAim(Athlete& goalkeeper) {
  const double offset = rng(goalkeeper).real(minParryOffset, maxParryOffset);
  const QueuedClip* dive = goalkeeper.clips.currentClip();
  const Vec2 touch = dive ? vyrotate(dive->clip->firstTouchBallPosition, goalkeeper.bodyDirection) : Vec2{};
  return {num::lt(touch.x, 0) ? -offset : offset, ownGoal(goalkeeper).y};
}

void parry(Athlete& goalkeeper) {
  const Vec2 aim = drawParryAim(goalkeeper);
  Vec2 start = goalkeeper.position;
  if (num::ge(std::abs(start.y), field::halfLength) || !field::isInside(start))
    start.y = sign(goalkeeper) * (field::halfLength - 0.1);

  Ball& ball = emulator::ball(goalkeeper);
  const double speed =
      std::max(parrySpeedShare * ball.flight.targetSpeed,
               calculateFlyStartSpeed(minParryOutSpeed, getDeceleration(PassType::Ground), start, aim));
  freeFly(ball, now(goalkeeper), start, speed, norm(aim - start));
}

}  // namespace

void selectSaveAnimation(Athlete& goalkeeper, const ShootAction& shot, double startHeight) {
  auto* outcome = ball(goalkeeper).taskAs<ShootAndSaveTask>();
  if (!outcome) return fault(goalkeeper, "no shot to save");

  const ShotPath path = pathOf(shot, startHeight, rng(goalkeeper));
  face(goalkeeper, path.start);
  const double share = shareAtSave(path, shot.shootResult, goalkeeper);
  const BallPosition ballAtSave = predictBallPositionAt(share, path);
  const SaveChoice choice = chooseSaveAction(shot.shootResult, ballAtSave.position, ballAtSave.height,
                                             goalkeeper.position, goalkeeper.bodyDirection);
  Meeting meeting{path, share, ballAtSave, clipNamed(choice.clip), num::gt(choice.offset.x, 0)};
  if (isStopped(shot.shootResult)) {
    meetBall(goalkeeper, meeting);
  } else if (shot.shootResult == ShootResult::Goal) {
    arriveTooLate(goalkeeper, meeting);
  } else {
    meeting.touchTime = std::max(1, frames(path.duration));
  }

  outcome->saveAnimation = &meeting.dive;
  outcome->outputFlyDuration = meeting.path.duration;
  outcome->flyDuration = meeting.touchTime;
  outcome->saveTime = now(goalkeeper) + meeting.touchTime - 1;
  outcome->savePosition = meeting.ball.position;
  outcome->savePositionHeight = meeting.ball.height;
  outcome->targetPositionHeight = meeting.path.targetHeight;
  outcome->controlPosition = meeting.path.control;
}

void startSave(Athlete& goalkeeper) {
  const auto* outcome = ball(goalkeeper).taskAs<ShootAndSaveTask>();
  if (!outcome || !outcome->saveAnimation) return;
  goalkeeper.outputs.publish(output::Save{.savePosition = outcome->savePosition,
                                          .savePositionHeight = outcome->savePositionHeight,
                                          .shootResult = outcome->shootResult});
  clearClipQueue(goalkeeper);
  const Clip& clip = *outcome->saveAnimation;
  pushAnimation(goalkeeper, QueuedClip{.clip = &clip,
                                       .time = clip.time,
                                       .label = ClipLabel::Save,
                                       .hasBall = isStopped(outcome->shootResult),
                                       .uninterruptible = true,
                                       .disableTransition = true});
}

void save(Athlete& goalkeeper) {
  const auto* outcome = ball(goalkeeper).taskAs<ShootAndSaveTask>();
  if (!outcome || !isStopped(outcome->shootResult)) return;
  const bool isCaught = outcome->shootResult == ShootResult::Caught;
  setOwner(ball(goalkeeper), goalkeeper, !isCaught);
  if (isCaught) {
    goalkeeper.graspBall = true;
  } else {
    parry(goalkeeper);
  }
  judgePatronSaint(goalkeeper);
}

}  // namespace emulator
