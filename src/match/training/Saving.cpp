// The goalkeeping drill: a teammate shoots, and the player moves the gloves to the ball.
#include <algorithm>
#include <cmath>

#include "host/Host.h"
#include "host/Labels.h"
#include "match/coregame/OnScreen.h"
#include "match/overlay/Swipes.h"
#include "match/training/Drill.h"
#include "match/training/ShotSetUp.h"
#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

// Range of shot speeds at each level. A shot takes 20 / speed seconds to reach the goal.
constexpr struct {
  double slowest, fastest;
} levels[] = {
    {10, 11}, {11, 13}, {12, 14}, {13, 15}, {14, 17}, {16, 19}, {18, 21}, {20, 24}, {22, 27}, {25, 30},
};

constexpr double flightTimes = 20;
constexpr Vec3 eye{0, 1.11, 57.31};  // position of the camera, behind the goal
constexpr double fieldOfView = 103;
constexpr double ballZ = 41, ballHeight = 0.11, lost = 55.11;
constexpr int widestBall = 16;
constexpr double widestShot = 2.7, highestShot = 1.7;
constexpr double untilKick = 2, longestShot = 5, clearance = 0.5;  // in seconds
constexpr Vec3 cleared[] = {{4.5, 0.5, 50}, {-4.5, 0.5, 50}};

// ---- The gloves, which follow the finger ----

class Gloves final : public View, public match::SwipeArea {
 public:
  static constexpr Vec3 start{0, 0.8, 55};
  Ui<Prop> left{this, "GloveLeft"}, right{this, "GloveRight"};

  explicit Gloves(const WorldCamera& camera) : camera_(camera) {}

  void hang() { place_ = start, ballEnd_ = {}; }
  void expect(Vec3 end) { ballEnd_ = end; }

  void onPointerDown(const PointerEvent& event) override { follow(event.position); }
  void onDrag(const PointerEvent& event) override { follow(event.position); }

  const Prop* touching(Vec3 ball) const {
    constexpr Vec3 reach{0.3, 0.35, 0.2};
    for (const auto* glove : {&left, &right}) {
      const Vec3 off = ball - (*glove)->place;
      if (std::abs(off.x) <= reach.x && std::abs(off.y) <= reach.y && std::abs(off.z) <= reach.z)
        return &**glove;
    }
    return nullptr;
  }

  std::vector<match::Swipe> swipes() const override {
    if (ballEnd_.z == 0) return {};  // nobody has shot yet
    const Vec2 end = match::projectToScreen(camera_, ballEnd_);
    return {{"to the ball", end, end, ballEnd_}};
  }

 private:
  const WorldCamera& camera_;
  Vec3 place_ = start, ballEnd_;

  void update() override {
    // Half the distance between the gloves. For the goalkeeper, +x is on the left.
    constexpr double apart = 0.25;
    left->place = place_ + Vec3{apart, 0, 0};
    right->place = place_ - Vec3{apart, 0, 0};
  }

  void follow(Vec2 finger) {
    constexpr double lowest = 0.3;
    const Vec3 way = camera_.rayDirection(finger.x / match::screenSize.x, finger.y / match::screenSize.y);
    const double depth = (place_.z - camera_.position.z) / way.z;
    place_ = camera_.position + way * depth;
    place_.y = std::max(place_.y, lowest);
    update();
  }
};

// ---- The drill ----

class GoalkeepingDrill final : public Drill {
 public:
  using Drill::Drill;

  Task<bool> attempt() override {
    setUp();
    co_await seconds(untilKick);
    shooter->play(kick::clip, kick::length);
    const auto& level = levels[std::min<size_t>(static_cast<size_t>(result), std::size(levels) - 1)];
    auto& chance = host().random;
    const double speed = chance.real(level.slowest, level.fastest);
    const Vec3 target{chance.real(-widestShot, widestShot), chance.real(0, highestShot), goalMouthCenter.z};
    co_await seconds(kick::windUp);

    const double flight = flightTimes / speed;
    const BallPath way = kicked(pitch.ball->place, target, flight);
    gloves->expect(way(flight * (Gloves::start.z - ballZ) / (target.z - ballZ)));
    if (!co_await isSaved(way)) co_return false;
    hud->setScore(++result);
    hud->showGoalBanner();
    co_return true;
  }

 private:
  Ui<Gloves> gloves{this, "gloves", pitch.camera};
  Ui<Footballer> shooter{this, "Shooter"};

  void setUp() {
    pitch.camera.fieldOfView = fieldOfView;
    pitch.camera.place(eye, eye - Vec3{0, 0, 1});
    const Vec3 ball{1.0 * host().random.integer(-widestBall, widestBall), ballHeight, ballZ};
    pitch.lay(ball);
    pitch.kits.dress(*shooter, Who::Teammate, Worn::Home);
    shooter->standAt(kick::runUpStart(ball, goalMouthCenter), flat(ball));
    hud->setDistance(length(ball - goalMouthCenter));
    gloves->hang();
  }

  // Checks in small time steps, so that the ball can't slip past between two frames.
  Task<bool> isSaved(BallPath way) {
    constexpr double step = 0.002;
    const double left = hostTime().game;
    for (double seen = 0; seen < longestShot;) {
      co_await nextFrame();
      for (const double now = hostTime().game - left; seen < now; seen += step) {
        const Vec3 ball = pitch.ball->place = way(seen);
        if (const Prop* glove = gloves->touching(ball)) {
          pitch.releaseBall(kicked(ball, cleared[glove == &*gloves->right], clearance), 0, false);
          co_return true;
        }
        if (ball.z > lost) {
          const bool isGoal = std::abs(ball.x) < goalHalfWidth && ball.y < goalHeight;
          pitch.releaseBall(way, seen, isGoal);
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
