// Replays of goals: the number of loops, their speed, and the highlights.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "match/coregame/PlaybackManager.h"
#include "support/Client.h"
#include "support/MatchOnScreen.h"

namespace club::match {
namespace {

using namespace playback;
using testing::ElementsAre;

constexpr Slot striker{9};

struct GoalReplay : testing::Test {
  // Logs the time scale and the start time of each loop.
  struct Notes : MatchListener {
    Host* host = nullptr;
    std::vector<std::string> loops;
    std::vector<double> clipStarts;
    std::string then;
    void initPlaybackClip(const ReplaySummary& clip) override { clipStarts.push_back(clip.startTime); }
    void onPlaybackStarts() override { loops.push_back(host->time.scale == 0.5 ? "slow" : "loop"); }
    void onPlaybackEnds() override { then = "over"; }
    void onMatchHighlightsEnds() override { then = "highlights over"; }
  };

  Client client;
  MatchOnScreen match;
  Notes notes;
  PlaybackManager replays{match.screen(), match, false};

  GoalReplay() {
    notes.host = &client.host();
    match.listeners.add(notes);
    match.listeners.add(replays);
  }

  // Plays 6 s after a restart, with a shot 1.5 s before the stoppage.
  void goal(Slot shooter = striker, Vec3 ball = {}) {
    const double start = match.screen().live.time;
    match.keyFrame(start + 0.1, MatchState::NormalPlayOn);
    for (int i = 2; i < 60; ++i) match.frame(start + i * 0.1);
    for (MatchFrame& frame : match.frames) frame.ball = ball;
    const auto at = [&](int tenth) -> MatchFrame& { return match.frames[static_cast<size_t>(tenth - 1)]; };
    if (shooter) {
      const Shot shot{.shooter = shooter, .targetPosition = {0, 1, 55}, .flyDuration = 0.8};
      at(45).actions = {{.slot = shooter, .type = ActionType::PostShoot, .time = at(45).time, .shot = shot}};
      at(45).touches = {{.time = at(45).time,
                         .position = {0, 0.1, 40},
                         .kind = emulator::BallOutput::Shoot,
                         .owner = shooter}};
    }
    match.play(0.15);
    replays.startRecording(start, 5, MatchState::ThrowIn);
    match.play(5.75);
    KeyFrame stop{.time = start + 6, .matchEvent = MatchState::TimedKickOff, .goalAthleteId = {20}};
    for (const Slot slot : athleteSlots) stop.toAthleteId[slot] = {slot.index + 1};
    match.screen().live.keyFrame = stop;
    replays.stopRecording(stop, bool(shooter), shooter);
  }
  void watch(double seconds = 40) {
    for (double left = seconds; left > 0 && notes.then.empty(); left -= Client::frameTime) {
      client.frames();
      match.screen().advance(client.host().time.gameDelta, client.host().time.realDelta);
    }
  }
};

}  // namespace

TEST(PlaybackClip, GoalsAreClassifiedByThePassOrSetPieceBeforeThem) {
  using enum PlaybackClipType;
  const auto after = [](BallPassType type, Vec3 way) {
    return clipTypeOf({.lastPass = PassFlight{.passType = type, .endPosition = way}},
                      MatchState::TimedKickOff);
  };
  EXPECT_EQ(after(BallPassType::PassGroundStraight, {0, 0, -20}), Goal_ThroughPassAssist);
  EXPECT_EQ(after(BallPassType::PassGroundStraight, {25, 0, 19}), Goal_Ordinary);
  EXPECT_EQ(after(BallPassType::PassRainbow, {0, 0, 29}), Goal_Ordinary);
  EXPECT_EQ(after(BallPassType::PassRainbow, {0, 0, 30}), Goal_OverheadPassAssist);
  EXPECT_EQ(after(BallPassType::HeaderPass, {0, 0, 2}), Goal_HeaderPassAssist);
  const auto from = [](MatchState restart, MatchState end = MatchState::TimedKickOff) {
    return clipTypeOf({.startEvent = restart}, end);
  };
  EXPECT_EQ(from(MatchState::CornerKick), Goal_CornerKick);
  EXPECT_EQ(from(MatchState::PenaltyShootOutKick), Goal_Penalty);
  EXPECT_EQ(from(MatchState::WingDirectFreeKick), Goal_Ordinary);
  EXPECT_EQ(from(MatchState::CornerKick, MatchState::IndirectFreeKick), Offside);
}

TEST_F(GoalReplay, ShowsThePlayersGoalsThreeTimesTheLastTimeInSlowMotion) {
  goal();
  replays.startPlayback();
  while (notes.loops.size() < 3 && notes.then.empty()) watch(0.1);
  EXPECT_NEAR(match.screen().replays.framePlayer().time(), 2.5, 0.2)
      << "a replay must start 2 s before the shot";
  watch();
  EXPECT_THAT(notes.loops, ElementsAre("loop", "loop", "slow"));
  EXPECT_EQ(notes.then, "over");
  EXPECT_EQ(client.host().time.scale, 1);
}

TEST_F(GoalReplay, ShowsAnOpponentsGoalOnlyOnce) {
  goal({15});
  replays.startPlayback();
  watch();
  EXPECT_THAT(notes.loops, ElementsAre("loop"));
}

TEST_F(GoalReplay, TheReplayOfASetPieceGoalPausesUntilTheBannerDisappears) {
  bool isShown = false;
  replays.showMatchBreak = [&] { isShown = true; };
  match.keyFrame(0.1, MatchState::NormalPlayOn);
  for (int i = 2; i < 40; ++i) match.frame(i * 0.1);
  match.play(0.05);
  replays.startRecording(0, 5, MatchState::PenaltyKick);
  match.play(3);
  replays.stopRecording({.matchEvent = MatchState::TimedKickOff}, true, striker);
  replays.startPlayback();
  watch(2);
  EXPECT_TRUE(isShown);
  EXPECT_EQ(client.host().time.scale, 0);
  replays.onMatchBreakAnimEnd();
  EXPECT_EQ(client.host().time.scale, 1);

  // If the replay is skipped while it waits, the clock must continue, too.
  watch();
  notes.then.clear();
  replays.startPlayback();
  watch(1);
  replays.skipPlayback();
  EXPECT_EQ(client.host().time.scale, 1);
  watch();
  EXPECT_EQ(notes.then, "over");
}

TEST_F(GoalReplay, PlaysTheSelectedHighlightsInTheSelectedOrder) {
  goal();
  goal({});  // an own goal
  goal();
  const auto& goals = replays.getMatchHighlightsData();
  ASSERT_EQ(goals.size(), 3u);
  EXPECT_EQ(goals[1].goalPlayer.number, 20);
  EXPECT_EQ(goals[2].goalPlayer.number, striker.index + 1);
  EXPECT_EQ(goals[2].goalCount, 2);

  replays.startPlaybackMatchHighlights({3, 1});
  while (replays.isPlaybackMatchHighlights() && notes.loops.size() < 5) {
    notes.then.clear();
    watch();
  }
  EXPECT_THAT(notes.loops, ElementsAre("loop", "loop"));
  ASSERT_EQ(notes.clipStarts.size(), 2u);
  EXPECT_GT(notes.clipStarts[0], notes.clipStarts[1]);
  EXPECT_EQ(notes.then, "highlights over");
}

TEST_F(GoalReplay, OwnGoalHighlightsShowTheCorrectEndOfThePitch) {
  match.screen().live.ballHandler = {3};  // the goalkeeper's team had the ball last
  goal({}, {0, 0.1, 55.5});
  replays.startPlaybackMatchHighlights({1});
  EXPECT_FALSE(replays.isFromLeftToRight());
}

}  // namespace club::match
