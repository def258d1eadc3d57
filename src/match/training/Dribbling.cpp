// The dribbling drill: the player taps the mark where the dribbler will next touch the ball. The dribbler
// gets faster every five points, up to 25.
#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "host/Labels.h"
#include "match/coregame/OnScreen.h"
#include "match/training/Drill.h"
#include "playback/Ground.h"
#include "tessel/Sounds.h"

namespace club::training {

using namespace playback;

namespace {

// ---- Moves ----

struct Move {
  const char* clip;
  // `length` is in seconds. The touches are fractions of `length`.
  double length, firstTouch, lastTouch;
};

constexpr Move startMove{"A_D00", 1.4, 0.0308, 0.6687};

struct TouchPoint {
  Vec3 spot;
  std::vector<Move> moves;
};
const std::vector<TouchPoint> touchPoints = {
    {{-0.9, 0.11, 0.9}, {{"A_D07", 1.2, 0.5947, 0.5947}, {"A_D07_1", 1.2, 0.5478, 0.5478}}},
    {{0.9, 0.11, 0.9}, {{"A_D05", 1.1, 0.4693, 0.4693}, {"A_D05_1", 1.1, 0.5452, 0.5452}}},
    {{-0.5, 0.11, 1.4}, {{"A_D06", 1.1, 0.5137, 0.5137}, {"A_D06_1", 1.1, 0.5942, 0.5942}}},
    {{0.5, 0.11, 1.4}, {{"A_D03", 1, 0.4965, 0.4965}}},
    {{0, 0.5, 1.1}, {{"A_D04_1", 1, 0.4329, 0.4329}}},
    {{0, 0.11, 0.7}, {{"A_D01", 1, 0.4977, 0.4977}, {"A_D01_2", 1, 0.5212, 0.5212}}},
};
constexpr Move losses[] = {{"A_D08", 1.5, 0.1863, 0.8811}, {"A_D08_1", 1.5, 0.2356, 1}};

// ---- Speed ----

constexpr double minSpeed = 1, maxSpeed = 1.5, speedStep = 0.1;
constexpr int pointsPerStep = 5, maxPoints = 50;

double speedFor(double points) {
  return std::min(maxSpeed, minSpeed + std::floor(points / pointsPerStep) * speedStep);
}

constexpr double pointDelay = 0.3, missTime = 0.75, lossTime = 1;  // in seconds
// The ball arrives slightly before the next touch.
constexpr double flightFraction = 0.98;
constexpr double tapRadius = 140;  // in pixels

// ---- On the screen ----

struct StartArea : View {
  Deferred<bool> touched;
  bool isWaiting = false;

  void onPointerDown(const PointerEvent&) override {
    isWaiting = false;
    touched.give(true);
  }
  bool accepts(MessageKind) const override { return isWaiting; }
};

class DribblingDrill final : public Drill {
 public:
  explicit DribblingDrill(TrainingPitch& trainingPitch) : Drill(trainingPitch) {
    pitch.kits.dress(*dribbler, Role::Trainee, KitKind::Home);
    for (const auto* node : {&missButton, &successShining}) (*node)->hide();
    button->onDown([this](const PointerEvent& touch) {
      if (isNearMark(touch.position)) onTap();
    });
  }

  bool isDone() const override { return result >= maxPoints; }

  Task<bool> attempt() override {
    setUp();
    mark(touchPoints.back().spot);
    co_await waitForStart();

    Move move = startMove;
    dribbler->clip = move.clip;
    // The first kick comes late in the start clip. Later, `runTo` always begins with a kick.
    double kickTime = startMove.lastTouch * startMove.length;
    for (speed_ = minSpeed; !isDone();) {
      const TouchPoint& next = pick(touchPoints);
      const Move nextMove = pick(next.moves);
      mark(next.spot);
      const bool isInTime = co_await runTo(next.spot, move, nextMove, std::exchange(kickTime, 0));
      if (isDone()) break;
      if (!isInTime) {
        co_await lose();
        co_return false;
      }
      move = nextMove;
    }
    button->hide();
    co_return true;
  }

 private:
  Ui<Footballer> dribbler{this, "Dribbler"};
  Ui<StartArea> area{this, "touchArea"};
  Ui<Node> buttonGroup{area, "buttonGroup"};
  Ui<VmButton> button{buttonGroup, "button", Size{2 * tapRadius, 2 * tapRadius}};
  Ui<Node> missButton{buttonGroup, "missButton"}, successShining{buttonGroup, "successShining"};
  double speed_ = minSpeed;
  bool isTapped_ = false;
  int markCount_ = 0;
  TaskHandle ballFlight_;

  // The dribbler runs on the spot, so the camera doesn't move.
  void setUp() {
    constexpr double cameraDistance = 6.48, cameraHeight = 1;
    dribbler->standAt({}, {0, 0, 1});
    pitch.camera.fieldOfView = 25;
    pitch.camera.place({0, cameraHeight, cameraDistance}, {0, cameraHeight, 0});
    pitch.ball->worldPosition = touchPoints.back().spot;
  }

  void mark(Vec3 spot) {
    ++markCount_;
    isTapped_ = false;
    buttonGroup->position = match::projectToScreen(pitch.camera, spot);
    button->show();
  }

  Task<> waitForStart() {
    button->acceptTouches(false);
    area->touched = {};
    area->isWaiting = true;
    co_await area->touched;
    button->acceptTouches(true);
  }

  Task<bool> runTo(Vec3 spot, Move move, Move nextMove, double kickTime) {
    const double clipEnd = kickTime + (1 - move.lastTouch) * move.length,
                 duration = clipEnd + nextMove.firstTouch * nextMove.length;
    bool isKicked = false;
    for (double elapsed = 0; elapsed < duration && !isDone();) {
      if (!isKicked && elapsed >= kickTime) {
        isKicked = true;
        const double flight = (duration - kickTime) / speed_ * flightFraction;
        ballFlight_ = run(pitch.moveBall(ballisticBallPath(pitch.ball->worldPosition, spot, flight), flight));
      }
      co_await nextFrame();
      elapsed += hostTime().gameDelta * speed_;
      if (elapsed >= clipEnd) dribbler->clip = nextMove.clip;
    }
    co_return isTapped_;
  }

  bool isNearMark(Vec2 finger) const {
    const Vec2 spot = buttonGroup->toScreen();
    return std::hypot(finger.x - spot.x, finger.y - spot.y) <= tapRadius;
  }

  void onTap() {
    if (std::exchange(isTapped_, true)) return;
    speed_ = speedFor(result);
    UISoundManager::play("Training/trainingDribblerKick", 1);
    successShining->show();
    run(score(markCount_));
  }

  Task<> score(int tappedMark) {
    co_await seconds(pointDelay);
    successShining->hide();
    if (isDone()) co_return;
    ++result;
    hud->setScore(result);
    if (markCount_ == tappedMark) button->hide();
  }

  Task<> lose() {
    const Move& loss = pick(losses);
    dribbler->play(loss.clip, loss.length);
    button->hide();
    missButton->show();
    co_await seconds(missTime);
    missButton->hide();
    co_await seconds(lossTime - missTime);
  }
};

}  // namespace

std::shared_ptr<Drill> makeDribblingDrill(TrainingPitch& trainingPitch) {
  return make<DribblingDrill>(trainingPitch);
}

LABELS({"DribbleTraining", "dribbling"}, {"DribbleTraining/touchArea", "start"},
       {"buttonGroup/button", "kick now"});

ICON_LABELS({"DribbleTraining/missPanel", "too late"});

}  // namespace club::training
