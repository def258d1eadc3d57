// Tests the order in which a match calls its listeners, and when the match stops.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/harness/Record.h"
#include "playback/Playback.h"
#include "playback/Simulation.h"
#include "support/MatchOnScreen.h"

namespace club::playback {
namespace {

using testing::ElementsAre;

// Logs all calls.
struct Notes : MatchListener {
  std::vector<std::string> told;
  std::function<void(const std::string&)> then = [](const std::string&) {};

  void note(const std::string& what) {
    told.push_back(what);
    then(what);
  }
  std::vector<std::string> take() { return std::exchange(told, {}); }

  void onMatchStart() override { note("start"); }
  void onNormalPlayOn(const KeyFrame&, MatchState) override { note("play on"); }
  void setCameraByMatchEvent(MatchState restart, Slot taker) override {
    note("camera " + std::to_string(int(restart)) + " on " + std::to_string(taker.index));
  }
  void onMatchEvent(const KeyFrame& frame, MatchState previous) override {
    note("event " + std::to_string(int(frame.matchEvent)) + " after " + std::to_string(int(previous)));
  }
  void onPlayerActionStart(const Action& action) override {
    note("action of " + std::to_string(action.slot.index));
  }
  void onWithBallActionStart(const Action&) override { note("with ball"); }
  void onNewActionStart(const Action&) override { note("new action"); }
  void onFirstTouchBall(const Action&) override { note("first touch"); }
  void onLastTouchBall(const Action&) override { note("last touch"); }
  void onBallActionStart(const BallAction&) override { note("ball"); }
  void onAthleteEffect(const DefenceSuccessRates&) override { note("rates"); }
  void onShootStart(const Action&) override { note("shot"); }
  void onPostShoot(const Shot&, const Shot&) override { note("struck"); }
  void onShootBallFlyEnd(ShootResult) override { note("shot over"); }
  void onBallHitGoalNet() override { note("net"); }
  void initPlaybackClip(const ReplaySummary&) override { note("clip ready"); }
  void setNormalPlayBackBroadcast() override { note("replay camera"); }
  void onPlaybackOutOfFrames() override { note("runs out"); }
  void onPlaybackClipEnds() override { note("loop over"); }
  void onPlaybackEnds() override { note("replay over"); }
};

// Lets the computer decide everything.
struct Watched : MatchDirector {
  Simulation match;
  explicit Watched(int seed) : match(emulator::toJson(emulator::exampleInitializer(seed))) {}
  void onKeyFrame(const KeyFrame&) override { match.answer(PromptKind::Stoppage); }
  void onShotPrompt(const Action&) override { match.answer(PromptKind::Shot); }
  void onChoicePrompt(const Action&) override { match.answer(PromptKind::Choice); }
};

}  // namespace

TEST(Playback, AMatchIsTheSameAtAnyFrameRateAndSpeed) {
  std::vector<std::vector<std::string>> stories;
  for (const auto& [displayFrame, multiple] : {std::pair{1.0 / 60, 1.0}, {1.0 / 60, 5.0}, {0.7, 1.0}}) {
    Watched course(4);
    Listeners listeners;
    Notes notes;
    listeners.add(notes);
    Playback playback(course.match, course, listeners);
    playback.endPreMatch();
    playback.startFastForward(multiple);
    for (double time = 0; time < 400 && !playback.live.hashKey; time += displayFrame * multiple)
      playback.advance(displayFrame, displayFrame);
    ASSERT_TRUE(playback.live.hashKey);
    notes.note(std::to_string(*playback.live.hashKey) +
               playback.live.keyFrame.playerStats["possession"].text());
    stories.push_back(notes.take());
    // The free ball depends on the display's speed, so its contacts come slightly earlier or later
    std::erase(stories.back(), "net");
  }
  EXPECT_GT(stories[0].size(), 1000u);
  EXPECT_EQ(stories[1], stories[0]);
  EXPECT_EQ(stories[2], stories[0]);
}

// In the simulator a runner may stop within a single frame.
TEST(Playback, ARunnerSlowsDownBeforeStopping) {
  constexpr Slot runner{5}, receiver{6};
  MatchOnScreen match;
  for (int i = 1; i <= 20; ++i) {
    MatchFrame& frame = match.frame(i * 0.1);
    for (const Slot slot : {runner, receiver}) frame.poses[slot].position.z = 0.7 * std::min(i, 10);
    if (i == 10) frame.touches = {{.time = frame.time, .owner = receiver}};
  }
  const Characters& shown = match.screen().characters;
  double way = 0.7;
  for (int i = 1; i <= 20; ++i) {
    const double before = shown[runner].pose.position.z, wayBefore = way;
    match.screen().advance(0.1, 0.1);
    way = shown[runner].pose.position.z - before;
    EXPECT_GT(way, wayBefore - 0.2) << "frame " << i;
    if (i == 10) EXPECT_NEAR(shown[receiver].pose.position.z, 7, 1e-9);  // he must meet the ball exactly
  }
  EXPECT_NEAR(shown[runner].pose.position.z, 7, 1e-9);
}

TEST(Playback, TheBallMovesWithoutJumpsDuringPlay) {
  constexpr double displayFrame = 1.0 / 60, fastest = 60;  // m/s
  for (const int seed : {1, 2, 3}) {
    Watched course(seed);
    Listeners listeners;
    Notes notes;
    listeners.add(notes);
    Playback playback(course.match, course, listeners);
    playback.endPreMatch();
    for (double time = 0; time < 400 && !playback.live.hashKey; time += displayFrame) {
      const Vec3 before = playback.ball.position;
      playback.advance(displayFrame, displayFrame);
      const std::vector<std::string> told = notes.take();
      const bool isRestart = std::ranges::count(told, "play on") > 0;
      if (!isRestart)
        ASSERT_LT(length(playback.ball.position - before), fastest * displayFrame)
            << "match " << seed << " at " << playback.live.time;
    }
  }
}

// In the frames, the next event of the ball comes seconds later, when it goes out of play.
TEST(Playback, TheBallIsNearTheGoalkeeperWhenHeParriesIt) {
  struct : MatchListener {
    const Playback* playback = nullptr;
    int parries = 0;
    void onSaveBounceFreeFly(Vec3 ball, const Action& save) override {
      ++parries;
      EXPECT_LT(distanceOnGround(ball, playback->characters[save.slot].pose.position), 3);
    }
  } watching;
  for (const int seed : {2, 3, 6}) {
    Watched course(seed);
    Listeners listeners;
    listeners.add(watching);
    Playback playback(course.match, course, listeners);
    watching.playback = &playback;
    playback.endPreMatch();
    while (!playback.live.hashKey) playback.advance(0.1, 0.1);
  }
  EXPECT_GE(watching.parries, 3);
}

// The next frames are only known after the answer.
TEST(Playback, AthletesDoNotJumpWhenTheMatchResumesAfterADecision) {
  constexpr Slot runner{5};
  MatchOnScreen match;
  match.answersAtOnce = false;
  for (int i = 1; i <= 20; ++i) match.frame(i * 0.1).poses[runner].position.z = 0.7 * std::min(i, 10);
  match.frames[9].prompts = {{PromptKind::Shot, {9}}};
  match.play(2);
  const Vec3 waiting = match.screen().characters[runner].pose.position;
  match.answer();
  match.screen().advance(0.001, 0.001);
  EXPECT_NEAR(match.screen().characters[runner].pose.position.z, waiting.z, 0.01);
}

TEST(Playback, ListenersReceiveEventsInOrder) {
  MatchOnScreen match;
  Notes notes;
  match.listeners.add(notes);
  match.keyFrame(0.1, MatchState::CornerKick);
  MatchFrame& restart = match.keyFrame(0.2, MatchState::NormalPlayOn);
  restart.actions = {{.slot = {7},
                      .type = ActionType::Pass,
                      .time = 0.2,
                      .isWithBallAction = true,
                      .firstTouch = 0.3,
                      .lastTouch = 0.5}};
  restart.touches = {{.time = 0.2, .owner = {7}}};
  restart.rates = {{.slot = {3}}};
  match.frame(0.7).touches = {{.time = 0.7, .kind = emulator::BallOutput::PassGround, .owner = {7}}};

  // A cut scene freezes the match before the restart.
  notes.then = [&](const std::string& what) {
    if (what == "play on") match.screen().freeze();
  };
  match.play(2);
  EXPECT_THAT(notes.take(), ElementsAre("event 10 after 0", "play on"));
  match.screen().unfreeze();
  match.play(0.25);
  EXPECT_THAT(notes.take(), ElementsAre("start", "camera 10 on 7", "event 3 after 10", "action of 7",
                                        "with ball", "new action", "rates"));
  match.play(0.5);
  EXPECT_THAT(notes.take(), ElementsAre("first touch", "last touch", "ball"));
}

TEST(Playback, AnErrorInAListenerDoesNotAffectOthers) {
  struct : MatchListener {
    void onMatchEvent(const KeyFrame&, MatchState) override { throw std::runtime_error("expected"); }
  } faulty;
  MatchOnScreen match;
  Notes notes;
  match.listeners.add(faulty);
  match.listeners.add(notes);
  match.keyFrame(0.1, MatchState::ThrowIn);
  match.play(1);
  EXPECT_THAT(notes.take(), ElementsAre("event 8 after 0"));
}

TEST(Playback, AnErrorInACueDoesNotSkipThePlayersDecision) {
  struct : MatchOnScreen {
    void onCue(int) override { throw std::runtime_error("expected"); }
  } match;
  MatchFrame& frame = match.frame(0.1);
  frame.cue = 1;
  frame.actions = {{.slot = {9}, .type = ActionType::Shoot, .shot = Shot{}}};
  frame.prompts = {{PromptKind::Shot, {9}}};
  match.play(0.5);
  EXPECT_EQ(match.asked.size(), 1u);
}

TEST(Playback, RemovedListenersAreNotCalled) {
  struct Last : MatchListener {
    int heard = 0;
    void onMatchEvent(const KeyFrame&, MatchState) override { ++heard; }
  } last, staying;
  struct : MatchListener {
    std::function<void()> act;
    void onMatchEvent(const KeyFrame&, MatchState) override { act(); }
  } first;
  MatchOnScreen match;
  for (MatchListener* each : std::initializer_list<MatchListener*>{&first, &last, &staying})
    match.listeners.add(*each);
  first.act = [&] { match.listeners.remove(last); };
  match.keyFrame(0.1, MatchState::ThrowIn);
  match.play(0.2);
  EXPECT_EQ(last.heard, 0);
  EXPECT_EQ(staying.heard, 1);
  first.act = [&] { match.screen().destroy(); };
  match.keyFrame(0.3, MatchState::GoalKick);
  match.play(0.5);
  EXPECT_EQ(staying.heard, 1) << "listeners of a destroyed scene must hear nothing";
}

TEST(Playback, ATimedFreezeDoesNotEndAnIndefiniteOne) {
  MatchOnScreen match;
  match.frame(5);
  match.screen().freeze(0.5);
  match.play(0.25);
  EXPECT_EQ(match.screen().live.time, 0);
  match.play(0.75);
  EXPECT_GT(match.screen().live.time, 0.4);

  match.screen().freeze();
  match.screen().freeze(0.5);
  match.play(1);
  EXPECT_TRUE(match.screen().isFrozen());
  match.screen().unfreeze();
  EXPECT_FALSE(match.screen().isFrozen());
}

TEST(Playback, AShotWaitsUntilThePlayerHasAimed) {
  MatchOnScreen match;
  match.answersAtOnce = false;
  Notes notes;
  match.listeners.add(notes);
  const Vec3 spot{0, 0.11, 44}, corner{2, 1.2, 55};
  const Shot shot{.shooter = {9},
                  .startPosition = spot,
                  .targetPosition = corner,
                  .controlPosition = {1, 0, 49},
                  .flyDuration = 0.5};
  match.frame(0.1).actions = {{.slot = {9}, .type = ActionType::Shoot, .time = 0.1, .shot = shot}};
  match.frames.back().ball = spot;
  match.frame(0.2).prompts = {{PromptKind::Shot, {9}}};
  MatchFrame& strike = match.frame(0.3);
  strike.actions = {{.slot = {9}, .type = ActionType::PostShoot, .time = 0.3, .shot = shot}};
  strike.touches = {{.time = 0.3, .position = spot, .kind = emulator::BallOutput::Shoot, .owner = {9}}};
  match.frame(5);

  match.play(2);
  EXPECT_THAT(notes.take(), ElementsAre("action of 9", "new action", "shot"));
  ASSERT_EQ(match.asked.size(), 1u);
  match.answer();
  match.play(0.25);
  EXPECT_THAT(notes.take(), ElementsAre("struck", "ball"));
  match.play(2);
  EXPECT_THAT(notes.take(), ElementsAre("shot over", "net"));
  EXPECT_LT(match.screen().ball.position.z, 57.1);
}

TEST(Playback, AReplayPausesTheMatch) {
  MatchOnScreen match;
  Notes notes;
  match.listeners.add(notes);
  match.keyFrame(0.1, MatchState::NormalPlayOn);
  for (int i = 2; i <= 80; ++i) match.frame(i * 0.1).poses[Slot{5}].position.x = i;
  Playback& screen = match.screen();
  match.play(0.2);
  screen.replays.startRecording(0.1, 2, MatchState::GoalKick);
  match.play(5);
  screen.replays.stopRecording(false);
  const double time = screen.live.time;
  notes.take();

  screen.replays.start();
  match.play(0.1);
  EXPECT_THAT(notes.take(), ElementsAre("clip ready"));
  screen.replays.scheduleLoop(0);
  match.play(0.01);
  // The recording has the last 2 s
  EXPECT_NEAR(screen.characters[Slot{5}].pose.position.x, time * 10 - 20, 1);
  screen.replays.stop(0.5, false);
  screen.replays.stop(0.25, false);  // replaces the earlier call
  match.play(0.3);
  EXPECT_THAT(notes.take(), ElementsAre("replay camera", "loop over"));
  screen.replays.scheduleLoop(0);
  match.play(2.05);
  EXPECT_THAT(notes.take(), ElementsAre("replay camera", "runs out", "replay over"));
  EXPECT_NEAR(screen.live.time, time, 0.1);
  match.play(0.5);
  EXPECT_GT(screen.live.time, time + 0.4);
}

TEST(Playback, AReplayShowsAnAthleteWhoHasSinceBeenSubstituted) {
  constexpr Slot substituted{5};
  constexpr AthleteId scorer{6}, substitute{12};
  MatchOnScreen match;
  match.keyFrame(0.1, MatchState::NormalPlayOn);
  for (int i = 2; i <= 40; ++i) match.frame(i * 0.1);
  match.keyFrame(4.1, MatchState::NormalPlayOn).keyFrame->toAthleteId[substituted] = substitute;
  for (int i = 42; i <= 80; ++i) match.frame(i * 0.1);
  Playback& screen = match.screen();
  match.play(0.2);
  screen.replays.startRecording(0.1, 2, MatchState::GoalKick);
  match.play(2);
  screen.replays.stopRecording(true);
  EXPECT_EQ(screen.athleteIdAt(substituted), scorer);
  match.play(3);
  EXPECT_EQ(screen.athleteIdAt(substituted), substitute);
  screen.replays.playHighlight(0);
  EXPECT_EQ(screen.athleteIdAt(substituted), scorer);
}

// If the scene ended, the display would show the next event over the result.
TEST(Playback, StoppingTheMatchFreezesTheCurrentCutScene) {
  MatchOnScreen match;
  match.screen().cutScenes.addScene({.seconds = 1});
  match.play(0.5);
  match.screen().stopMatch();
  match.play(2);
  EXPECT_FALSE(match.screen().cutScenes.isIdle());
}

}  // namespace club::playback
