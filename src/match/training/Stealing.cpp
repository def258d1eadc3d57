// The tackling drill: the player taps two buttons in turn to make the trainee catch up with the attacker and
// win the ball.
#include <algorithm>
#include <cmath>
#include <optional>

#include "host/Host.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "match/training/Drill.h"
#include "match/training/TapRace.h"
#include "playback/Ground.h"
#include "rules/GameRules.h"

namespace club::training {

using namespace playback;

namespace {

// ---- Running ----

// The attacker's strides in metres and seconds. `Free` means without the ball.
constexpr double strideFree = 6.4, strideFreeTime = 1.073789;
constexpr double stride = 6.6, strideTime = 0.9727898;
constexpr double freeSpeed = strideFree / strideFreeTime, ballSpeed = stride / strideTime;
constexpr struct {
  double time, ahead;
} firstTouch{0.2097368, 2}, lastTouch{0.6965017, 5.2};
// Seconds from the pass until the attacker has the ball
constexpr double untilBall = 2.65 * strideFreeTime;
constexpr double startGap = 5, laneOffset = 1;

constexpr double startZ = -40, endZ = 40, endTolerance = 0.25;
constexpr double laneX = 0;
constexpr Vec3 passerPosition{12, 0, -52}, goalPosition{0, 0, 55};

constexpr struct {
  const char* clip;
  double length, releaseFraction;
} passes[] = {{"C_J002", 1.6, 0.7889}, {"C_C014", 1.8, 0.4667}};
constexpr double passTime = 3;  // the attacker stops the ball slightly earlier, see `untilBall`
constexpr const char *runClip = "001_1", *ballClip = "001_2", *chaseClip = "001_4", *shotClip = "C_S004";
constexpr double shotLength = 1.886796, shotRelease = 0.412363, shotTime = 1;  // in seconds
constexpr const char* stealClip = "Steal";
constexpr double stealLength = 1.3;

constexpr int countdownSeconds = 3;

// ---- On the screen ----

struct CountDown : View {
  Ui<Node> countdownGO{this, "countdownGO"};
  Ui<Animator> animator{countdownGO, "countdownAnimator", Clips{{"MoveIn", 0.5}}};
  Ui<Text> texts[3]{
      {countdownGO, "countdownText"}, {countdownGO, "effectText1"}, {countdownGO, "effectText2"}};

  void set(int number) {
    for (const auto& text : texts) text->set(number);
    animator->play("MoveIn");
  }
};

struct StealPanel : View {
  Ui<Text> timer{this, "timer"};
  Ui<Image> progressBarMiddle{this, "progressBarMiddle"};
  Ui<Node> banner{this, "GO"};
  Ui<CountDown> countdown{this, "countdownView"};
  Ui<Node> stealPanel{this, "stealPanel"};
  Ui<VmButton> btnLeft{stealPanel, "btnLeft"}, btnRight{stealPanel, "btnRight"};
  Ui<Text> clickNum{stealPanel, "clickNum"};
  Ui<TerminalOnlyText> untilShot{stealPanel, "he shoots in"};
  TapRace race;

  StealPanel() {
    btnLeft->onClick([this] { tap(false); });
    btnRight->onClick([this] { tap(true); });
    reset();
  }

  void reset() {
    for (const auto* node : {&banner, &stealPanel}) (*node)->hide();
    countdown->hide();
    timer->set("00:00");
    clickNum->set(0);
    progressBarMiddle->fill = 0;
  }

  Task<> countDown() {
    countdown->show();
    for (int number = countdownSeconds; number > 0; --number) {
      countdown->set(number);
      co_await seconds(1);
    }
    countdown->hide();
  }

  void begin(double gap) {
    race.begin(hostTime().gameTime, gap);
    stealPanel->show();
    enableButton(false);
    run([this]() -> Task<> {
      banner->show();
      co_await seconds(1);
      banner->hide();
    });
  }

  void showRace(double gap, double initialGap, double secondsLeft) {
    untilShot->set(format("%.0fs", std::ceil(secondsLeft)));
    const double time = race.secondsSinceStart(hostTime().gameTime);
    timer->set(format("%02d:%02d", static_cast<int>(time), static_cast<int>(std::fmod(time, 1) * 100)));
    progressBarMiddle->fill = initialGap > 0 ? std::clamp(1 - gap / initialGap, 0.0, 1.0) : 1;
  }

 private:
  void enableButton(bool isRight) {
    btnLeft->acceptTouches(!isRight);
    btnRight->acceptTouches(isRight);
  }
  void tap(bool isRight) {
    race.tap(hostTime().gameTime);
    clickNum->set(race.tapCount());
    enableButton(!isRight);
  }
};

// ---- The drill ----

class TacklingDrill final : public Drill {
 public:
  explicit TacklingDrill(TrainingPitch& trainingPitch) : Drill(trainingPitch) {
    result = neverStolen;
    won->hide();
    pitch.kits.dress(*defender, Role::Trainee, KitKind::Home);
  }

  bool isDone() const override { return result < neverStolen; }

  Task<bool> attempt() override {
    setUp();
    co_await pass();
    const bool isStolen = co_await chase();
    co_await (isStolen ? steal() : shoot());
    panel->reset();
    co_return isStolen;
  }

 private:
  Ui<Footballer> defender{this, "StealDefense"}, passer{this, "StealCross"}, attacker{this, "StealAttack"};
  Ui<StealPanel> panel{this, "stealView"};
  Ui<TerminalLabel> won{this, "You have won the ball!"};

  double gap() const { return std::max(0.0, attacker->worldPosition.z - defender->worldPosition.z); }

  void setUp() {
    for (const auto* footballer : {&passer, &attacker})
      pitch.kits.dress(**footballer, Role::Teammate, KitKind::Away);
    attacker->standAt({laneX, 0, startZ}, {laneX, 0, endZ});
    defender->standAt({laneX + laneOffset, 0, startZ - startGap}, {laneX + laneOffset, 0, endZ});
    passer->standAt(passerPosition, attacker->worldPosition + Vec3{0, 0, 50});
    pitch.placeBall(passerPosition + Vec3{0, ballRadius, 0.2});
    pitch.trail->enabled = false;
    pitch.camera.fieldOfView = 40;
    pitch.camera.place({14, 3, -60}, passerPosition);
  }

  Task<> pass() {
    const auto& passClip = pick(passes);
    passer->play(passClip.clip, passClip.length);
    co_await seconds(passClip.length * passClip.releaseFraction);
    pitch.trail->enabled = true;
    const Vec3 receivingPoint = attacker->worldPosition + Vec3{0, 0, freeSpeed * passTime};
    run(pitch.moveBall(loftedBallPath(pitch.ball->worldPosition, receivingPoint, passTime), untilBall));
  }

  Task<bool> chase() {
    const double startTime = hostTime().gameTime;
    const TaskHandle counting = run(panel->countDown());
    std::optional<double> initialGap;  // when the countdown ends
    attacker->clip = runClip;
    defender->clip = chaseClip;
    while (true) {
      co_await nextFrame();
      const Time& clock = hostTime();
      const double time = clock.gameTime - startTime;
      const bool hasBall = time >= untilBall;
      if (!initialGap && !counting.isRunning()) {
        initialGap = gap();
        panel->begin(*initialGap);
      }
      const double speedBonus = initialGap ? panel->race.addSpeed(clock.gameTime) : 0;
      attacker->worldPosition.z += clock.gameDelta * (hasBall ? ballSpeed : freeSpeed);
      defender->worldPosition.z += clock.gameDelta * ballSpeed * (1 + speedBonus);
      if (initialGap) panel->showRace(gap(), *initialGap, (endZ - attacker->worldPosition.z) / ballSpeed);
      if (hasBall) holdBall(time - untilBall);
      moveCamera(time);
      if (hasBall && gap() == 0) co_return true;
      if (attacker->worldPosition.z > endZ - endTolerance) co_return false;
    }
  }

  // The ball rolls ahead after the last touch of a stride, and is pushed between the touches of the next one.
  // Distances are measured from the start of the stride with the last touch.
  void holdBall(double time) {
    attacker->clip = ballClip;
    const double sinceLast = std::fmod(time + strideTime - lastTouch.time, strideTime),
                 untilNext = firstTouch.time + strideTime - lastTouch.time;
    const Vec3 lastBall{0, 0, lastTouch.ahead}, nextBall{0, 0, stride + firstTouch.ahead};
    const double ballDistance = sinceLast < untilNext
                                    ? rollingBallPath(lastBall, nextBall, untilNext)(sinceLast).z
                                    : std::lerp(nextBall.z, stride + lastBall.z,
                                                (sinceLast - untilNext) / (lastTouch.time - firstTouch.time));
    const double runDistance = stride * (lastTouch.time + sinceLast) / strideTime;
    pitch.ball->worldPosition = attacker->worldPosition + Vec3{-0.1, ballRadius, ballDistance - runDistance};
  }

  void moveCamera(double time) {
    constexpr Vec3 drift{6, 8, -56}, beside{-4, 5, -5}, above{0, 2, 0};
    constexpr double driftRate = 0.05;
    WorldCamera& camera = pitch.camera;
    if (time < untilBall)
      return camera.place(lerp(camera.position, drift, std::min(1.0, time * driftRate)),
                          attacker->worldPosition + above);
    const Vec3 goal = defender->worldPosition + beside;
    camera.place(lerp(camera.position, goal, std::min(1.0, time - untilBall)),
                 defender->worldPosition + above);
  }

  Task<> steal() {
    result = panel->race.secondsSinceStart(hostTime().gameTime);
    won->show();
    defender->play(stealClip, stealLength);
    attacker->clip = Footballer::idle;
    co_await seconds(stealLength);
  }

  Task<> shoot() {
    defender->clip = Footballer::idle;
    attacker->play(shotClip, shotLength);
    co_await seconds(shotRelease);
    auto& random = host().random;
    const Vec3 target = goalPosition + Vec3{random.real(-2.5, 3.5), random.real(0, 2), 0};
    const BallPath path = ballisticBallPath(pitch.ball->worldPosition, target, shotTime);
    co_await pitch.moveBall(path, shotTime);
    pitch.releaseBallFrom(path, shotTime, true);
  }
};

}  // namespace

std::shared_ptr<Drill> makeTacklingDrill(TrainingPitch& trainingPitch) {
  return make<TacklingDrill>(trainingPitch);
}

LABELS({"StealTraining", "tackling"}, {"StealTraining/score", hiddenLabel}, {"stealView", ""},
       {"stealPanel", ""}, {"stealPanel/btnLeft", "left"}, {"stealPanel/btnRight", "right"},
       {"clickNum", "taps"}, {"timer", "time"}, {"progressBarMiddle", "gap closed #"}, {"countdownView", ""},
       {"countdownText", "starts in"}, {"effectText", hiddenLabel});

ICON_LABELS({"StealTraining/missPanel", "he got away"});

}  // namespace club::training
