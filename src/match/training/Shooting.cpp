// The shooting drill: the player swipes the ball past sliding boards and a goalkeeper.
#include <algorithm>
#include <cmath>

#include "host/Host.h"
#include "host/Labels.h"
#include "match/overlay/ShotSwipeArea.h"
#include "match/training/Drill.h"
#include "match/training/ShotSetup.h"
#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double maxShotTime = 5, deflectionTime = 0.5, saveLength = 2;  // in seconds
constexpr Vec3 deflectionTarget{goalHalfWidth + 10, 0, goalLineZ};       // beside the goal

// ---- The drill ----

class ShootingDrill final : public Drill {
 public:
  explicit ShootingDrill(TrainingPitch& trainingPitch) : Drill(trainingPitch) {
    pitch.kits.dress(*shooter, Role::Trainee, KitKind::Home);
    finger->hintFor = [this](Vec3 target) { return hintFor(target); };
  }

  Task<bool> attempt() override {
    setUp();
    const emulator::AimedShot swipe = co_await awaitSwipe();
    shooter->play(kick::clip, kick::length);

    const Vec3 ball = pitch.ball->worldPosition, target = toVec3(swipe.target, swipe.targetHeight);
    const BallPath path = curvedBallPath(ball, toVec3(swipe.control), target, swipe.duration);
    const KeeperDive dive = makeKeeperDive({.start = toVec2(ball),
                                            .control = swipe.control,
                                            .target = swipe.target,
                                            .startHeight = ball.y,
                                            .targetHeight = swipe.targetHeight,
                                            .duration = swipe.duration},
                                           keeper->worldPosition);
    const double kickTime = hostTime().gameTime + kick::windUp;
    const ShotVerdict verdict =
        judge(path, wall_, kickTime - boardsStartedAt_, dive, maxShotTime - kick::windUp);
    co_await seconds(kick::windUp);
    diveAnimation_ = run(save(dive));
    pitch.trail->enabled = true;
    co_await pitch.moveBall(path, verdict.time);
    pitch.trail->enabled = false;
    const bool isSaved = verdict.outcome == ShotOutcome::Saved,
               isBlocked = verdict.outcome == ShotOutcome::Blocked;
    saved->show(isSaved);
    blocked->show(isBlocked);
    wide->show(!isSaved && !isBlocked);
    if (isSaved || isBlocked)
      run(pitch.moveBall(deflectionFrom(pitch.ball->worldPosition), deflectionTime));
    else
      pitch.releaseBallFrom(path, verdict.time, verdict.outcome == ShotOutcome::Goal);
    if (verdict.outcome != ShotOutcome::Goal) co_return false;
    ++level_;
    ++result;
    hud->setScore(result);
    hud->showSuccessBanner();
    co_return true;
  }

  void update() override {
    for (size_t i = 0; i < wall_.size(); ++i)
      boards_[i]->worldPosition = wall_[i].positionAt(hostTime().gameTime - boardsStartedAt_);
  }

 private:
  Ui<Footballer> shooter{this, "Shooter"}, keeper{this, "TrainGK"};
  Ui<Node> walls{this, "walls"};
  Ui<TerminalLabel> saved{hud->missPanel, "saved by the keeper"},
      blocked{hud->missPanel, "blocked by a board"}, wide{hud->missPanel, "missed the goal"};
  Ui<match::ShotSwipeArea> finger{this, "fingerTest", pitch.camera, pitch.ball->worldPosition};
  int level_ = 1;
  std::vector<SlidingBoard> wall_;
  Parts<Prop> boards_;
  double boardsStartedAt_ = 0;
  TaskHandle diveAnimation_;

  void setUp() {
    const ShotSetup shotSetup = randomShotSetup(shootingDrillLevel(level_), host().random);
    pitch.placeBall(shotSetup.ball);
    shooter->standAt(kick::runUpStart(shotSetup.ball, goalMouth), flat(shotSetup.ball));
    pitch.kits.dress(*keeper, Role::Teammate, KitKind::Goalkeeper);
    diveAnimation_.stop();
    keeper->standAt(shotSetup.keeper, flat(shotSetup.ball));
    walls->clearChildren();
    wall_ = shotSetup.wall;
    boards_ = addParts<Prop>(*walls, "Wall", static_cast<int>(wall_.size()));
    boardsStartedAt_ = hostTime().gameTime;
    hud->setDistance(length(shotSetup.ball - goalMouth));
    placeCameraBehind(pitch.camera, shooter->worldPosition, shotSetup.ball);
  }

  // The boards will have moved when the ball reaches them, so the player must judge their rhythm.
  // All hints have the same length, so that the next choice never moves under the mouse.
  std::string hintFor(Vec3 target) const {
    constexpr double reach = 2;  // in metres
    const Vec3 ball = pitch.ball->worldPosition;
    const auto isInTheWay = [&](const SlidingBoard& board) {
      return board.isHitByBall(ball, target, hostTime().gameTime - boardsStartedAt_);
    };
    if (std::ranges::any_of(wall_, isInTheWay)) return "boards";
    const Vec3 crossing = lerp(ball, target, (keeper->worldPosition.z - ball.z) / (target.z - ball.z));
    return std::abs(crossing.x - keeper->worldPosition.x) < reach ? "keeper" : "nobody";
  }

  Task<emulator::AimedShot> awaitSwipe() {
    const Deferred<emulator::AimedShot> shot;
    finger->onShot = [shot](const emulator::AimedShot& swipe) { shot.give(swipe); };
    finger->open(goalMouth);
    const emulator::AimedShot swipe = co_await shot;
    finger->hide();
    co_return swipe;
  }

  Task<> save(KeeperDive dive) {
    co_await seconds(dive.startsAt);
    keeper->play(std::string(dive.clip->name), saveLength);
  }

  // The ball flies away on its own side of the goal, twice as far as `deflectionTarget`, so that it leaves the
  // picture.
  static BallPath deflectionFrom(Vec3 ball) {
    Vec3 direction = flat(deflectionTarget - ball);
    if (ball.x < 0) direction.x = -direction.x;
    Vec3 end = ball + direction * 2;
    end.y = ballRadius;
    end.z -= 1;
    return deflectedBallPath(ball, end, deflectionTime);
  }
};

}  // namespace

std::shared_ptr<Drill> makeShootingDrill(TrainingPitch& trainingPitch) {
  return make<ShootingDrill>(trainingPitch);
}

LABELS({"ShootTraining", "shooting"}, {"ShootTraining/fingerTest", "kick the ball"});

ICON_LABELS({"ShootTraining/missPanel", ""});

}  // namespace club::training
