#include "match/training/Drill.h"

#include <cmath>

#include "host/Labels.h"
#include "playback/Ground.h"
#include "tessel/Sounds.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double goalTime = 2, missTime = 0.8;      // in seconds
constexpr double besideBall = 0.7, behindBall = 3;  // in metres

}  // namespace

// ---- The display ----

Hud::Hud() {
  for (const auto* panel : {&goalPanel, &missPanel}) (*panel)->hide();
}

void Hud::setDistance(double metres) { distance->set(Value(std::floor(metres)).text() + "m"); }

void Hud::setChance(int lives) {
  missesLeft->set(lives);
  for (int i = 0; i < static_cast<int>(chances.size()); ++i) chances[i]->show(i < lives);
}

void Hud::showSuccessBanner() { flash(*goalPanel, goalTime); }

void Hud::showFailureBanner() {
  UISoundManager::play("Training/trainingStealFailed", 1);
  flash(*missPanel, missTime);
}

void Hud::flash(Node& panel, double time) {
  goalPanel->hide();
  missPanel->hide();
  panel.show();
  bannerTask_ = run([&panel, time]() -> Task<> {
    co_await seconds(time);
    panel.hide();
  });
}

// ---- The pitch ----

void TrainingPitch::placeBall(Vec3 position) {
  freeBall_.place(position);
  ball->worldPosition = position;
}

void TrainingPitch::releaseBallFrom(const BallPath& path, double time, bool isGoal) {
  constexpr double moment = 0.001;  // in seconds
  freeBall_.place(path(time));
  freeBall_.freeFly((path(time + moment) - path(time)) * (1 / moment), isGoal);
}

void TrainingPitch::update() {
  if (!freeBall_.isInFreeFlight) return;
  freeBall_.advance(hostTime().gameDelta);
  ball->worldPosition = freeBall_.position;
}

Task<> TrainingPitch::moveBall(BallPath path, double duration) {
  const double kickTime = hostTime().gameTime;
  for (double time = 0; time < duration; time = hostTime().gameTime - kickTime) {
    ball->worldPosition = path(time);
    co_await nextFrame();
  }
  ball->worldPosition = path(duration);
}

Vec3 kick::runUpStart(Vec3 ball, Vec3 target) {
  const Vec3 ahead = unit(flat(target - ball)), right = cross({0, 1, 0}, ahead);
  return flat(ball) - right * besideBall - ahead * behindBall;
}

LABELS({"chanceGroup", hiddenLabel}, {"hud", ""});

ICON_LABELS({"goalPanel", "goal!"}, {"missPanel", "missed"});

}  // namespace club::training
