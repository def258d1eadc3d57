// Shows the probability of a goal before a shot, and lets the player aim.
#include <cmath>

#include "core/Lang.h"
#include "game/match/MatchEvents.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "match/coregame/OnScreen.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/ShotSwipeArea.h"
#include "match/overlay/TeamsView.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

constexpr double aimTime = 5, watchTime = 1;  // in seconds

std::string percentText(int percent) { return std::to_string(percent) + "%"; }
int percentOf(const Shot& shot) {
  return static_cast<int>(std::lround(std::clamp(shot.goalProbability, 0.0, 1.0) * 100));
}

struct TimeRuler : View {
  static constexpr int pieceCount = 20;
  std::vector<std::shared_ptr<Node>> items;

  TimeRuler() {
    for (int i = 1; i <= pieceCount; ++i) items.push_back(addPart<Node>(*this, "item" + std::to_string(i)));
  }
  void showTimeLeft(double fraction) {  // the last item disappears at once
    for (int i = 0; i < pieceCount; ++i) items[i]->show(fraction * pieceCount > i + 1);
  }
};

class PlayerShootPanel final : public MatchPanel {
 public:
  Ui<Text> playerName{this, "playerName"}, shootNum{this, "shootNum"};
  Ui<CrestView> teamLogo{this, "teamLogo"};
  Ui<TerminalOnlyText> side{this, "side"};
  Ui<Text> rateNum{this, "rateNum"};
  Ui<Node> glowEffect{this, "glowEffect"}, trailEffect{this, "trailEffect"};
  Ui<Text> relativeRateNum{this, "relativeRateNum"};
  Ui<TimeRuler> timeRuler{this, "timeRuler"};
  Ui<Text> countdownTime{timeRuler, "countdownTime"};
  Ui<ShotSwipeArea> fingerTest{this, "fingerTest", match.playback.camera, match.playback.ball.position};

  explicit PlayerShootPanel(MatchScene& scene) : MatchPanel(scene) {
    match.runner->askForShot = [this](const Action& action) { panelTask_ = run(aim(*action.shot)); };
    fingerTest->onShot = [this](const emulator::AimedShot& shot) { strike(shot); };
    events_.on(DecisionLeftToComputer, [this] {
      if (timeRuler->isVisible()) letComputerShoot();
    });
  }

  void onShootStart(const Action& action) override {
    const Value athlete = athleteRecordAt(action.slot);
    const Value team =
        action.slot.isInPlayerTeam() ? match.info->getPlayerTeamData() : match.info->getOpponentTeamData();
    playerName->set(athlete["name"]);
    shootNum->set(trans("shoot") + ": " + std::to_string(std::lround(athlete["abilities"]["shoot"].num())));
    teamLogo->initView(team["logo"]);
    side->set(sideLabel(*match.info, action.slot.isInPlayerTeam()));
    side->show(action.slot.isOpponent() || match.info->isReplay());
    rateNum->set(percentText(percentOf(*action.shot)));
    for (Node* const effect : {&*glowEffect, &*trailEffect}) effect->hide();
    relativeRateNum->hide();
    timeRuler->hide();
    isTouched_ = false;
    show();
    slowdown_ = gameSpeed().slowDownTo(match.runner->hasShotCountdown() ? decisionSpeed : pauseSpeed);
    panelTask_.stop();
    // The panel stays open, so that the player can aim
    if (action.slot.isInPlayerTeam() && !match.info->isReplay()) return;
    panelTask_ = run([this]() -> Task<> {
      co_await seconds(watchTime, Clock::Real);
      hide();
    });
  }

  void onPostShoot(const Shot& planned, const Shot& actualShot) override {
    if (isTouched_)
      panelTask_ = run(showChange(percentOf(planned), percentOf(actualShot)));
    else if (!panelTask_.isRunning())
      hide();
  }

  void onDisable() override {
    closeGesture();
    panelTask_.stop();
    slowdown_.end();
  }

 private:
  TaskHandle panelTask_;
  GameSpeed::Slowdown slowdown_;
  bool isTouched_ = false;
  Scope events_{this};

  // ---- Aiming ----

  // In an automatic match, the player can aim, but isn't asked to.
  Task<> aim(Shot planned) {
    const bool isAsked = !match.info->isAuto();
    const double duration = isAsked ? aimTime : watchTime;
    fingerTest->open(planned.targetPosition);
    match.playback.notify(&MatchListener::onTouchShootActivated);
    if (isAsked) match.crowd->playSwipeSound();
    if (!match.runner->hasShotCountdown()) co_return;
    timeRuler->show(isAsked);
    for (double elapsed = 0; elapsed < duration; elapsed += countdownTimeStep()) {
      timeRuler->showTimeLeft(1 - elapsed / duration);
      countdownTime->set(duration - std::floor(elapsed));
      co_await nextFrame();
    }
    letComputerShoot();
  }

  void letComputerShoot() {
    hide();
    match.runner->answer(PromptKind::Shot);
  }

  void strike(const emulator::AimedShot& shot) {
    panelTask_.stop();
    closeGesture();
    timeRuler->hide();
    isTouched_ = true;
    match.runner->answer(shot);
  }

  void closeGesture() {
    if (!fingerTest->isShown()) return;
    fingerTest->hide();
    match.playback.notify(&MatchListener::onTouchShootDeactivated);
  }

  // ---- The change of the probability ----

  Task<> showChange(int before, int now) {
    if (now != before) {
      const bool isBetter = now > before;
      const Vec2 ball = projectToScreen(match.playback.camera, match.playback.ball.position);
      relativeRateNum->set((isBetter ? "+" : "") + percentText(now - before));
      relativeRateNum->position = trailEffect->position = ball;
      relativeRateNum->show();
      if (isBetter) UISoundManager::play("Match/shootSuccessRateIncrease", 1);
      co_await flyTo(glowEffect->position);
      co_await count(before, now);
    }
    hide();
  }

  Task<> flyTo(Vec2 end) {
    constexpr double time = 0.5;
    trailEffect->show();
    co_await tween(*trailEffect, time)
        .to(trailEffect->position.x, end.x)
        .to(trailEffect->position.y, end.y)
        .withClock(Clock::Real);
    trailEffect->hide();
  }

  Task<> count(int from, int to) {
    constexpr double largeScale = 1.1, growTime = 0.3, stepTime = 0.05, restTime = 1;
    constexpr int maxSteps = 10;
    UISoundManager::play("Match/shootSuccessRateChange", 1);
    co_await scaleRate(largeScale, growTime);
    glowEffect->show();
    const int difference = to - from, steps = std::min(std::abs(difference), maxSteps);
    for (int step = 1; step <= steps; ++step) {
      co_await seconds(stepTime, Clock::Real);
      rateNum->set(percentText(step == steps ? to : from + step * (difference / steps)));
    }
    co_await scaleRate(1, growTime);
    co_await seconds(restTime, Clock::Real);
    glowEffect->hide();
  }

  Task<> scaleRate(double to, double time) {
    co_await tween(*rateNum, time).to(rateNum->scale.x, to).to(rateNum->scale.y, to).withClock(Clock::Real);
  }
};

PANEL(PlayerShootPanel, "playerShootPanel", Layer::Prompt);

LABELS({"playerShootPanel", "shot"}, {"rateNum", "chance"}, {"playerShootPanel/shootNum", hiddenLabel},
       {"relativeRateNum", hiddenLabel},
       {"timeRuler/countdownTime",
        "seconds left #. Choose a shot: every direction raises the chance equally."},
       {"playerShootPanel/fingerTest", "kick the ball"});

}  // namespace
}  // namespace club::match
