// The bar at the top of the screen, with both teams, the score and the clock
#include <algorithm>

#include "core/Tables.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "match/overlay/MatchClock.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/TeamsView.h"

namespace club::match {
namespace {

using namespace playback;

constexpr double pauseAfterGoal = 2, pauseAfterReplay = 0.8;  // in seconds
constexpr int reminderMinutes[] = {15, 30, 46, 60, 75};  // 46, because the clock stands at 45 in the break

constexpr double maxStillWidth = 623, stripWidth = 683, scrollStart = 60;  // in pixels
constexpr double scrollTime = 5, showTime = 2;                             // in seconds

struct TeamScore final : MatchPanel {
  Ui<Animator> animator{this, "animator", slides(0.4)};
  Ui<TeamsView> teams{this, "teams", *match.info};
  Ui<Text> score{this, "score"}, time{this, "time"};
  Ui<Node> lightEffect{this, "lightEffect"};
  Ui<Node> addTimeBar{this, "addTimeBar"};
  Ui<ClarifiedText> addTimeText{addTimeBar, "addTimeText"};
  Ui<Node> specialObj{this, "specialObj"};
  Ui<Text> specialInfo{specialObj, "specialInfo"};

  explicit TeamScore(MatchScene& scene) : MatchPanel(scene) {
    match.runner->showScore = [this](bool on) { show(on); };
    score->set(scoreText());
    time->set("00:00");
    addTimeBar->hide();
    specialObj->hide();
  }

  void start() override {
    if (match.info->getMatchType() == MatchType::QUEST)
      specialInfo->set(tables()["QuestTeam"][match.info->context.stage]["showInfo"]);
    remind();
  }

  // ---- The score ----

  void onStartTime() override { show(); }

  void onMatchEvent(const KeyFrame& frame, MatchState) override {
    score->set(scoreText());
    addTimeBar->hide();
    isOver_ |= frame.matchEvent == MatchState::GameOver;
    if (frame.matchEvent == MatchState::PenaltyShootOutKick) hide();
  }

  void onShootBallFlyEnd(ShootResult result) override {
    if (shouldShowGoal(result)) run(moveOutIn());
  }
  Task<> moveOutIn() {
    lightEffect->hide();
    co_await animator->play("MoveOut");
    co_await seconds(pauseAfterGoal);
    animator->play("MoveIn");
    lightEffect->show();
  }

  void initPlaybackClip(const ReplaySummary&) override { hide(); }
  void onPlaybackEnds() override {
    if (match.playbackManager.isPlaybackMatchHighlights() || match.info->isDemoMatch) return;
    run([this]() -> Task<> {
      co_await seconds(pauseAfterReplay);
      if (!liveMatch().inPenaltyShootOut && !isOver_) show();
    });
  }
  void onGameOver() override { hide(); }

  // ---- The clock, which isn't updated while the bar is hidden ----

  void onNormalPlayOn(const KeyFrame& frame, MatchState) override {
    restart_ = frame;
    // A scripted match jumps from scene to scene, which doesn't end a period.
    if (match.info->isDemoMatch) previousTime_ = playedTime();
  }
  double playedTime() const { return liveMatch().time - restart_.displayTimeOffset; }

  void update() override {
    const TimeRange period = timeRangeOf(restart_.stage);
    const double now = playedTime();
    const double before = std::exchange(previousTime_, now);
    if (isOver_) {
      const bool hadExtraTime = restart_.stage > MatchStage::SecondHalf;
      return time->set(
          formatTime(timeRangeOf(hadExtraTime ? MatchStage::SecondOvertime : MatchStage::SecondHalf).end));
    }
    const double shownTime = std::clamp(now, period.start, period.end);
    time->set(formatTime(shownTime));
    if (before < period.end && now >= period.end && restart_.stoppageTime > 0) {
      addTimeText->set("+" + formatTime(restart_.stoppageTime), formatDuration(restart_.stoppageTime));
      addTimeBar->show();
    }
    if (std::ranges::count(reminderMinutes, minuteAt(shownTime))) remind();
  }

  // ---- The stage's objective, which is unknown for stored matches ----

  void remind() {
    if (!specialInfo->text().empty() && !reminder_.isRunning()) reminder_ = run(showSpecialInfo());
  }
  Task<> showSpecialInfo() {
    specialObj->show();
    const double width = specialInfo->preferredWidth();
    if (width > maxStillWidth) {
      specialInfo->position.x = scrollStart;
      co_await tween(*specialInfo, scrollTime, Ease::Linear)
          .to(specialInfo->position.x, maxStillWidth - width);
    } else {
      specialInfo->position.x = (stripWidth - width) / 2;
      co_await seconds(showTime);
    }
    specialObj->hide();
  }

 private:
  KeyFrame restart_;
  double previousTime_ = 0;
  bool isOver_ = false;
  TaskHandle reminder_;
};

PANEL(TeamScore, "teamScore", Layer::Bar);

struct ScoreBarGoal final : MatchPanel {
  using MatchPanel::MatchPanel;
  Ui<Animator> animator{this, "animator", slides(0.4)};
  Ui<TeamsView> teams{this, "teams", *match.info};
  Ui<Text> scoreText{this, "scoreText"};
  Ui<TerminalOnlyText> scorerText{this, "scorer"};

  void onShootBallFlyEnd(ShootResult result) override {
    if (!shouldShowGoal(result)) return;
    scorerText->set(athleteRecordAt(liveMatch().shooter)["name"].text() + ' ' + minute(liveMatch().time));
    display(liveMatch().shooter);
  }
  void onMatchEvent(const KeyFrame&, MatchState) override {
    if (isShown()) display({});  // the match's score now includes the goal
  }
  void display(Slot scorer) {
    constexpr double goalShowTime = 1;  // in seconds
    scoreText->set(MatchPanel::scoreText(scorer));
    showBriefly(*animator, goalShowTime, [] { send(ShowPlayerGoalPanel); });
  }
};

PANEL(ScoreBarGoal, "scoreBarGoal", Layer::Bar);

LABELS({"scoreBarGoal", "goal"}, {"scoreBarGoal/teams", hiddenLabel}, {"teamScore", ""},
       {"teamScore/teams", hiddenLabel}, {"teamScore/score", hiddenLabel}, {"teamScore/time", hiddenLabel},
       {"addTimeText", "added time"}, {"specialInfo", ""});

}  // namespace
}  // namespace club::match
