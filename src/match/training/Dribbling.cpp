// The dribbling drill: the player taps the mark where the dribbler will next touch the ball. The dribbler
// gets faster every five points.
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
  // `length` is in seconds. `first` and `last` are the times of the first and last touch of the ball, as
  // fractions of `length`.
  double length, first, last;
};

constexpr Move begins{"A_D00", 1.4, 0.0308, 0.6687};

struct TouchPoint {
  Vec3 spot;
  std::vector<Move> moves;
};
const std::vector<TouchPoint>& touchPoints() {
  static const std::vector<TouchPoint> all = {
      {{-0.9, 0.11, 0.9}, {{"A_D07", 1.2, 0.5947, 0.5947}, {"A_D07_1", 1.2, 0.5478, 0.5478}}},
      {{0.9, 0.11, 0.9}, {{"A_D05", 1.1, 0.4693, 0.4693}, {"A_D05_1", 1.1, 0.5452, 0.5452}}},
      {{-0.5, 0.11, 1.4}, {{"A_D06", 1.1, 0.5137, 0.5137}, {"A_D06_1", 1.1, 0.5942, 0.5942}}},
      {{0.5, 0.11, 1.4}, {{"A_D03", 1, 0.4965, 0.4965}}},
      {{0, 0.5, 1.1}, {{"A_D04_1", 1, 0.4329, 0.4329}}},
      {{0, 0.11, 0.7}, {{"A_D01", 1, 0.4977, 0.4977}, {"A_D01_2", 1, 0.5212, 0.5212}}},
  };
  return all;
}
constexpr Move losses[] = {{"A_D08", 1.5, 0.1863, 0.8811}, {"A_D08_1", 1.5, 0.2356, 1}};

// ---- Speed ----

constexpr double slowest = 1, fastest = 1.5, faster = 0.1;
constexpr int pointsPerStep = 5, enough = 50;

double speedFor(double points) {
  return std::min(fastest, slowest + std::floor(points / pointsPerStep) * faster);
}

constexpr double untilPoint = 0.3, missShown = 0.75, untilLost = 1;  // in seconds
// The ball arrives slightly before the next touch, after this fraction of the time between the touches
constexpr double arrivesEarly = 0.98;
constexpr double tapRadius = 140;

// ---- On the screen ----

struct StartArea : View {
  Deferred<bool> touched;
  bool isWaiting = false;

  void onPointerDown(const PointerEvent&) override {
    isWaiting = false;
    touched.give(true);
  }
  bool takes(MessageKind) const override { return isWaiting; }
};

class DribblingDrill final : public Drill {
 public:
  explicit DribblingDrill(TrainingPitch& trainingPitch) : Drill(trainingPitch) {
    pitch.kits.dress(*dribbler, Who::Trainee, Worn::Home);
    for (const auto* later : {&missButton, &successShining}) (*later)->hide();
    button->onDown([this](const PointerEvent& touch) {
      if (isNearMark(touch.position)) tapped();
    });
  }

  bool isDone() const override { return result >= enough; }

  Task<bool> attempt() override {
    stand();
    const TouchPoint* next = &touchPoints().back();
    mark(next->spot);
    co_await firstTouch();

    Move move = begins;
    for (speed_ = slowest; !isDone();) {
      next = &pick(touchPoints());
      const Move following = pick(next->moves);
      mark(next->spot);
      dribbler->clip = move.clip;
      const bool isInTime = co_await runTo(next->spot, move, following);
      if (isDone()) break;
      if (!isInTime) {
        co_await lose();
        co_return false;
      }
      move = following;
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
  double speed_ = slowest;
  bool isTapped_ = false;
  int marks_ = 0;
  TaskHandle flying_;

  // The dribbler runs on the spot, because the camera would follow him anyway.
  void stand() {
    constexpr double ahead = 6.48, high = 1;
    dribbler->standAt({}, {0, 0, 1});
    pitch.camera.fieldOfView = 25;
    pitch.camera.place({0, high, ahead}, {0, high, 0});
    pitch.ball->place = touchPoints().back().spot;
  }

  void mark(Vec3 spot) {
    ++marks_;
    isTapped_ = false;
    buttonGroup->position = match::projectToScreen(pitch.camera, spot);
    button->show();
  }

  Task<> firstTouch() {
    button->onPointEventHandle(false);
    area->touched = {};
    area->isWaiting = true;
    co_await area->touched;
    button->onPointEventHandle(true);
  }

  Task<bool> runTo(Vec3 spot, Move move, Move following) {
    const bool isFirst = move.clip == begins.clip;
    const double atFoot = isFirst ? move.last * move.length : 0;
    const double whole = atFoot + (1 - move.last) * move.length + following.first * following.length;
    bool isKicked = false;
    for (double played = 0; played < whole && !isDone();) {
      if (!isKicked && played >= atFoot) {
        isKicked = true;
        const double flight = (whole - atFoot) / speed_ * arrivesEarly;
        flying_ = run(pitch.send(kicked(pitch.ball->place, spot, flight), flight));
      }
      co_await nextFrame();
      played += hostTime().delta * speed_;
    }
    co_return isTapped_;
  }

  bool isNearMark(Vec2 finger) const {
    const Vec2 spot = buttonGroup->toScreen();
    return std::hypot(finger.x - spot.x, finger.y - spot.y) <= tapRadius;
  }

  void tapped() {
    if (std::exchange(isTapped_, true)) return;
    speed_ = speedFor(result);
    UISoundManager::play("Training/trainingDribblerKick", 1);
    successShining->show();
    run(score(marks_));
  }

  Task<> score(int ofMark) {
    co_await seconds(untilPoint);
    successShining->hide();
    if (isDone()) co_return;
    hud->setScore(++result);
    if (marks_ == ofMark) button->hide();
  }

  Task<> lose() {
    const Move& loss = pick(losses);
    dribbler->play(loss.clip, loss.length);
    button->hide();
    missButton->show();
    co_await seconds(missShown);
    missButton->hide();
    co_await seconds(untilLost - missShown);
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
