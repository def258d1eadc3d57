// The shooting drill: the player swipes the ball past sliding boards and a goalkeeper.
#include <algorithm>
#include <cmath>

#include "host/Host.h"
#include "host/Labels.h"
#include "match/overlay/TouchGesture.h"
#include "match/training/Drill.h"
#include "match/training/ShotSetUp.h"
#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double longestShot = 5;
constexpr double deflectionTime = 0.5;
constexpr double saveLength = 2;
constexpr Vec3 goalCorner{3.66, 0, 55};

// ---- The drill ----

class ShootingDrill final : public Drill {
 public:
  explicit ShootingDrill(TrainingPitch& trainingPitch) : Drill(trainingPitch) {
    pitch.kits.dress(*shooter, Who::Trainee, Worn::Home);
    finger->ahead = [this](Vec3 target) { return ahead(target); };
  }

  Task<bool> attempt() override {
    setUp();
    const emulator::AimedShot swipe = co_await swiped();
    shooter->play(kick::clip, kick::length);

    const Vec3 ball = pitch.ball->place, target = toVec3(swipe.target, swipe.targetHeight);
    const BallPath way = curvedPath(ball, toVec3(swipe.control), target, swipe.duration);
    const KeeperDive dive = makeKeeperDive({.start = toVec2(ball),
                                            .control = swipe.control,
                                            .target = swipe.target,
                                            .startHeight = ball.y,
                                            .targetHeight = swipe.targetHeight,
                                            .duration = swipe.duration},
                                           keeper->place);
    const double leaves = hostTime().game + kick::windUp;
    const ShotVerdict verdict = judge(way, wall_, leaves - begun_, dive, longestShot - kick::windUp);
    co_await seconds(kick::windUp);
    diving_ = run(save(dive));
    pitch.trail->enabled = true;
    co_await pitch.send(way, verdict.time);
    pitch.trail->enabled = false;
    const bool isSaved = verdict.end == ShotOutcome::Saved, isBlocked = verdict.end == ShotOutcome::Blocked;
    saved->show(isSaved);
    blocked->show(isBlocked);
    wide->show(!isSaved && !isBlocked);
    if (isSaved || isBlocked)
      run(pitch.send(awayFrom(pitch.ball->place), deflectionTime));
    else
      pitch.releaseBall(way, verdict.time, verdict.end == ShotOutcome::Goal);
    if (verdict.end != ShotOutcome::Goal) co_return false;
    ++level_;
    hud->setScore(++result);
    hud->showGoalBanner();
    co_return true;
  }

  void update() override {
    for (size_t i = 0; i < wall_.size(); ++i) boards_[i]->place = wall_[i].at(hostTime().game - begun_);
  }

 private:
  Ui<Footballer> shooter{this, "Shooter"}, keeper{this, "TrainGK"};
  Ui<Node> walls{this, "walls"};
  Ui<TerminalText> saved{hud->missPanel, "saved by the keeper"},
      blocked{hud->missPanel, "blocked by a board"}, wide{hud->missPanel, "missed the goal"};
  Ui<match::TouchGesture> finger{this, "fingerTest", pitch.camera, pitch.ball->place};
  int level_ = 1;
  std::vector<SlidingBoard> wall_;
  Parts<Prop> boards_;
  double begun_ = 0;
  TaskHandle diving_;

  void setUp() {
    const ShotSetUp drawn = randomShotSetUp(shootingDrillLevel(level_), host().random);
    pitch.lay(drawn.ball);
    shooter->standAt(kick::runUpStart(drawn.ball, goalMouthCenter), flat(drawn.ball));
    pitch.kits.dress(*keeper, Who::Teammate, Worn::Goalkeeper);
    diving_.stop();
    keeper->standAt(drawn.keeper, flat(drawn.ball));
    walls->clearChildren();
    wall_ = drawn.wall;
    boards_ = addParts<Prop>(*walls, "Wall", static_cast<int>(wall_.size()));
    begun_ = hostTime().game;
    hud->setDistance(length(drawn.ball - goalMouthCenter));
    placeCameraBehind(pitch.camera, shooter->place, drawn.ball);
  }

  // Names the obstacle that a shot at this target would probably hit.
  std::string ahead(Vec3 target) const {
    constexpr double reach = 2;       // in metres; the goalkeeper seldom saves a ball farther away
    constexpr double ballSpeed = 30;  // in m/s
    const Vec3 ball = pitch.ball->place;
    const double leaves = hostTime().game - begun_ + kick::windUp;
    const auto isHit = [&](const SlidingBoard& board) {
      return board.isHitByBall(ball, target, leaves + distanceOnGround(ball, board.middle) / ballSpeed);
    };
    if (std::ranges::any_of(wall_, isHit)) return "a board";
    const Vec3 passes = lerp(ball, target, (keeper->place.z - ball.z) / (target.z - ball.z));
    return std::abs(passes.x - keeper->place.x) < reach ? "the keeper" : "free";
  }

  Task<emulator::AimedShot> swiped() {
    const Deferred<emulator::AimedShot> shot;
    finger->struck = [shot](const emulator::AimedShot& drawn) { shot.give(drawn); };
    finger->open(goalMouthCenter);
    const emulator::AimedShot drawn = co_await shot;
    finger->hide();
    co_return drawn;
  }

  Task<> save(KeeperDive dive) {
    co_await seconds(dive.startsAt);
    keeper->play(std::string(dive.clip->name), saveLength);
  }

  static BallPath awayFrom(Vec3 ball) {
    Vec3 way = flat(goalCorner + Vec3{10, 0, 0} - ball);
    if (ball.x < 0) way.x = -way.x;
    Vec3 end = ball + way * 2;
    end.y = ballRadius;
    end.z -= 1;
    return deflectedPath(ball, end, deflectionTime);
  }
};

}  // namespace

std::shared_ptr<Drill> makeShootingDrill(TrainingPitch& trainingPitch) {
  return make<ShootingDrill>(trainingPitch);
}

LABELS({"ShootTraining", "shooting"});

ICON_LABELS({"ShootTraining/missPanel", ""});

}  // namespace club::training
