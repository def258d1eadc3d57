// The goalkeeping drill: a teammate shoots, and the player moves the gloves to the ball.
#include <algorithm>
#include <cmath>
#include <optional>

#include "host/Host.h"
#include "host/Labels.h"
#include "match/coregame/OnScreen.h"
#include "match/training/Drill.h"
#include "match/training/ShotSetup.h"
#include "playback/Ground.h"
#include "tessel/control/SwipeArea.h"

namespace club::training {

using namespace playback;

namespace {

// The range of shot speeds at each level
constexpr struct {
  double slowest, fastest;
} levels[] = {
    {10, 11}, {11, 13}, {12, 14}, {13, 15}, {14, 17}, {16, 19}, {18, 21}, {20, 24}, {22, 27}, {25, 30},
};

constexpr double flightDistance = 20;           // in metres; with `speed`, sets the duration of every shot
constexpr Vec3 cameraPosition{0, 1.11, 57.31};  // behind the goal
constexpr double fieldOfView = 103;
constexpr double ballZ = 41, ballHeight = 0.11, lostBallZ = 55.11;
constexpr int maxBallX = 16;
constexpr double maxShotX = 2.7, maxShotHeight = 1.7;
constexpr double kickDelay = 2, maxShotTime = 5, clearanceTime = 0.5;   // in seconds
constexpr Vec3 clearanceTargets[] = {{4.5, 0.5, 50}, {-4.5, 0.5, 50}};  // of the left and the right glove

// ---- The gloves, which follow the finger ----

class Gloves final : public View, public SwipeArea {
 public:
  static constexpr Vec3 start{0, 0.8, 55};
  Ui<Prop> left{this, "GloveLeft"}, right{this, "GloveRight"};

  explicit Gloves(const WorldCamera& camera) : camera_(camera) {}

  void reset() { position_ = start, ballEnd_.reset(); }
  void setBallEnd(Vec3 end) { ballEnd_ = end; }

  void onPointerDown(const PointerEvent& event) override { follow(event.position); }
  void onDrag(const PointerEvent& event) override { follow(event.position); }

  const Prop* gloveTouching(Vec3 ball) const {
    constexpr Vec3 reach{0.3, 0.35, 0.2};
    for (const auto* glove : {&left, &right}) {
      const Vec3 offset = ball - (*glove)->worldPosition;
      if (std::abs(offset.x) <= reach.x && std::abs(offset.y) <= reach.y && std::abs(offset.z) <= reach.z)
        return &**glove;
    }
    return nullptr;
  }

  std::vector<Swipe> swipes() const override {
    if (!ballEnd_) return {};
    const Vec2 end = match::projectToScreen(camera_, *ballEnd_);
    return {{"to the ball", end, end, *ballEnd_}};
  }

 private:
  const WorldCamera& camera_;
  Vec3 position_ = start;
  std::optional<Vec3> ballEnd_;  // empty until somebody shoots

  void update() override {
    constexpr double halfDistance = 0.25;
    left->worldPosition = position_ + Vec3{halfDistance, 0, 0};
    right->worldPosition = position_ - Vec3{halfDistance, 0, 0};
  }

  void follow(Vec2 finger) {
    constexpr double lowest = 0.3;
    const Vec3 direction =
        camera_.rayDirection(finger.x / match::screenSize.x, finger.y / match::screenSize.y);
    const double depth = (position_.z - camera_.position.z) / direction.z;
    position_ = camera_.position + direction * depth;
    position_.y = std::max(position_.y, lowest);
    update();
  }
};

// ---- The drill ----

class GoalkeepingDrill final : public Drill {
 public:
  using Drill::Drill;

  Task<bool> attempt() override {
    setUp();
    co_await seconds(kickDelay);
    shooter->play(kick::clip, kick::length);
    const auto& level = levels[std::min<size_t>(static_cast<size_t>(result), std::size(levels) - 1)];
    auto& random = host().random;
    const double speed = random.real(level.slowest, level.fastest);
    const Vec3 target{random.real(-maxShotX, maxShotX), random.real(0, maxShotHeight), goalMouth.z};
    co_await seconds(kick::windUp);

    const double flight = flightDistance / speed;
    const BallPath path = ballisticBallPath(pitch.ball->worldPosition, target, flight);
    // The ball reaches the gloves slightly after `target`.
    gloves->setBallEnd(path(flight * (Gloves::start.z - ballZ) / (target.z - ballZ)));
    if (!co_await staysOutOfGoal(path)) co_return false;
    ++result;
    hud->setScore(result);
    hud->showSuccessBanner();
    co_return true;
  }

 private:
  Ui<Gloves> gloves{this, "gloves", pitch.camera};
  Ui<Footballer> shooter{this, "Shooter"};

  void setUp() {
    pitch.camera.fieldOfView = fieldOfView;
    pitch.camera.place(cameraPosition, cameraPosition - Vec3{0, 0, 1});
    const Vec3 ball{1.0 * host().random.integer(-maxBallX, maxBallX), ballHeight, ballZ};
    pitch.placeBall(ball);
    pitch.kits.dress(*shooter, Role::Teammate, KitKind::Home);
    shooter->standAt(kick::runUpStart(ball, goalMouth), flat(ball));
    hud->setDistance(length(ball - goalMouth));
    gloves->reset();
  }

  // Checks in small time steps, so that the ball can't slip past between two frames.
  Task<bool> staysOutOfGoal(BallPath path) {
    constexpr double step = 0.002;
    const double kickTime = hostTime().gameTime;
    for (double checkedTime = 0; checkedTime < maxShotTime;) {
      co_await nextFrame();
      for (const double now = hostTime().gameTime - kickTime; checkedTime < now; checkedTime += step) {
        const Vec3 ball = pitch.ball->worldPosition = path(checkedTime);
        if (const Prop* glove = gloves->gloveTouching(ball)) {
          pitch.releaseBallFrom(
              ballisticBallPath(ball, clearanceTargets[glove == &*gloves->right], clearanceTime), 0, false);
          co_return true;
        }
        if (ball.z > lostBallZ) {
          const bool isGoal = std::abs(ball.x) < goalHalfWidth && ball.y < goalHeight;
          pitch.releaseBallFrom(path, checkedTime, isGoal);
          co_return !isGoal;
        }
      }
    }
    co_return true;
  }
};

}  // namespace

std::shared_ptr<Drill> makeGoalkeepingDrill(TrainingPitch& trainingPitch) {
  return make<GoalkeepingDrill>(trainingPitch);
}

LABELS({"SaveTraining", "goalkeeping"});

ICON_LABELS({"SaveTraining/goalPanel", "saved!"}, {"SaveTraining/missPanel", "goal conceded"});

}  // namespace club::training
