// A match from the mode that starts it to its end, and back to the mode.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/Tables.h"
#include "game/account/Stock.h"
#include "game/match/PlayMatch.h"
#include "match/coregame/MatchScene.h"
#include "rules/KeyRoles.h"
#include "sides/StoryMatch.h"
#include "support/Player.h"
#include "tessel/Audio.h"
#include "trial/GameServer.h"

namespace club::match {
namespace {

struct LadderView : View {
  Ui<Text> place{this, "place"};
};
REGISTER_VIEW(LadderView, "tests/LadderView", "Assets/Tests/Ladder.prefab");
struct LadderCtrl : CtrlOf<LadderView> {
  void refresh() override { view->place->set(args[0]); }
};
REGISTER_MODULE(LadderCtrl, "tests/LadderCtrl");

struct Matches : testing::Test {
  GameServer server;
  Player c{server.options()};
  Value result;
  bool isBack = false;

  Matches() {
    server.on("match/match", {.val = {{"matchType", "quest"}, {"statistics", {{"player", {{"score", 2}}}}}}});
    c.open("tests/LadderCtrl", {7});
    stored::SkipsMatchOpening.set(true);
  }
  Value storyMatch(int seed = 5) { return sides::makeStoryMatchSetup(tables(), "Q101", 3, seed); }
  // By then the loading screen and the line-ups have passed
  void play(const Value& record, double seconds = 20) {
    launch([this, record]() -> Task<> {
      result = co_await playMatch(record, {.stage = "Q101"});
      isBack = true;
    });
    c.seconds(seconds);
  }
  void playToItsEnd() {
    for (int minutes = 0; !isBack && minutes < 40; ++minutes) {
      c.seconds(30);
      if (!isBack && scene().display->find("settlementSystem")) c.tap("btnContinue");
    }
    EXPECT_TRUE(isBack);
    EXPECT_EQ(c.text("place"), "7") << c.tree();
  }
  MatchScene& scene() { return *MatchScene::current(); }
};

}  // namespace

TEST_F(Matches, AfterAMatchThePlayerReturnsToTheScreenHeCameFrom) {
  play(storyMatch());
  EXPECT_GT(scene().playback.live.time, 0.5);
  playToItsEnd();
  const Value sent = server.last().body();
  EXPECT_EQ(sent["isSkipped"], false);
  EXPECT_GT(sent["hashKey"].num(), 0);
  EXPECT_EQ(
      sent["statistics"]["player"]["possession"].num() + sent["statistics"]["opponent"]["possession"].num(),
      100);
  EXPECT_EQ(result["statistics"]["player"]["score"], 2);  // as sent by the server
  EXPECT_EQ(result["outcome"], 1);
}

// The best athlete takes over the role, as he does when its holder is substituted.
TEST_F(Matches, StartEvenWithoutACaptainOrSetPieceTakers) {
  const Value record = storyMatch();
  for (const team::KeyRole& role : team::keyRoles) record["opponent"].set(role.field, {});
  play(record);
  EXPECT_TRUE(MatchScene::current());
}

TEST_F(Matches, ThePlayersPassesAndShotsReachTheServerEvenAtHighSpeed) {
  play(storyMatch());
  c.tap("accelerate");
  int passes = 0, shots = 0;
  while (!isBack && c.host().time.realTime < 3000) {
    if (scene().display->find("settlementSystem")) {
      c.tap("btnContinue");
    } else if (c.isVisible("fingerTest")) {
      c.drag("fingerTest", {20, 150});
      shots += !c.isVisible("fingerTest");  // the panel stays after a swipe away from the goal
    } else if (scene().display->find("pass1") && c.isVisible("pass1")) {
      c.tap("pass1");
      ++passes;
    }
    c.seconds(1.5);
  }
  EXPECT_TRUE(isBack);
  EXPECT_EQ(c.host().time.scale, 1);
  ASSERT_EQ(server.received.size(), 1u);
  int sentPasses = 0, sentShots = 0;
  for (const auto& [frame, operation] : server.last().body()["ops"].entries()) {
    sentPasses += operation["manual"]["type"] == 1;
    sentShots += operation.has("shoot");
  }
  EXPECT_GT(passes, 0);
  EXPECT_GT(shots, 0);
  EXPECT_EQ(sentPasses, passes);
  EXPECT_EQ(sentShots, shots);
}

TEST_F(Matches, TheMainCameraKeepsTheBallInView) {
  play(storyMatch());
  int frames = 0, without = 0;  // frames without the ball in sight
  while (!scene().display->find("settlementSystem")) {
    c.frames();
    const playback::Playback& screen = scene().playback;
    if (screen.isFrozen() || scene().camera.broadcastSpot() != playback::BroadcastSpot::MainSpot) continue;
    const Vec3 seen = screen.camera.project(screen.ball.position);
    ++frames;
    without += seen.z < 0 || std::abs(seen.x - 0.5) > 0.5 || std::abs(seen.y - 0.5) > 0.5;
  }
  EXPECT_GT(frames, 3000);
  EXPECT_LT(without, frames / 100);
}

TEST_F(Matches, ThePlayerCanSkipAMatchWithATicketOrGiveUp) {
  stored::ItemsInBag.set({{"2", {{"id", 2}, {"num", 1}}}});
  for (const char* button : {"skip", "giveUp"}) {
    server.received.clear();
    isBack = false;
    Value record = storyMatch();
    record["baseInfo"].set("matchType", "quest");
    play(record, 20);
    if (button == std::string("skip"))
      server.once("match/match",
                  {.val = {{"matchType", "quest"},
                           {"sweepConsume", {{"item", Value::list({{{"id", 2}, {"num", 0}}})}}}}});
    c.tapNow(button);
    if (button == std::string("giveUp")) c.tap("button2");
    c.seconds(5);
    if (button == std::string("giveUp")) EXPECT_EQ(c.text("shootDataView/left"), "-") << c.tree();
    c.tapNow("btnContinue");
    c.seconds(3);
    EXPECT_TRUE(isBack);
    EXPECT_EQ(c.text("place"), "7");
    ASSERT_EQ(server.received.size(), 1u);
    EXPECT_EQ(ItemsMapModel.getNum(2), 0) << "the used ticket must be gone";
    EXPECT_EQ(server.last().body()["isSkipped"], button == std::string("skip"));
    EXPECT_EQ(server.last().body()["isGiveUp"], button == std::string("giveUp"));
  }
}

TEST_F(Matches, AMatchWithoutWeatherUsesTheWeatherOfThePreviousMatch) {
  const Value inTheRain = storyMatch(), withoutWeather = storyMatch();
  for (const Value& record : {inTheRain, withoutWeather}) record["baseInfo"].set("matchType", "quest");
  inTheRain["baseInfo"].set("weather", "Rain");
  withoutWeather["baseInfo"].take("weather");
  for (const Value& record : {inTheRain, withoutWeather}) {
    play(record);
    EXPECT_EQ(scene().shownMatch->weather.name, "Rain");
    scene().finishMatch(MatchEndReason::GiveUp);
    c.seconds(5);
    c.tapNow("btnContinue");
    c.seconds(3);
  }
}

TEST_F(Matches, AResultRejectedByTheServerIsDiscardedAndTheMatchCloses) {
  server.on("match/match", {.code = 1});
  stored::ItemsInBag.set({{"2", {{"id", 2}, {"num", 1}}}});
  play(storyMatch(), 20);
  c.tap("skip");
  c.seconds(1);
  c.tap("button2");  // closes the message about the refusal
  c.seconds(2);
  EXPECT_TRUE(isBack);
  EXPECT_TRUE(result.isAbsent());
}

TEST_F(Matches, StopAllSoundsWhenTheyEnd) {
  const auto sounds = [](const char* player) { return audio().getPlayer(player)->isPlaying(); };
  play(storyMatch());
  EXPECT_TRUE(sounds("commentary"));
  EXPECT_TRUE(sounds("audienceBg3"));
  playToItsEnd();
  c.seconds(10);
  for (const char* player : {"commentary", "audienceBg", "audienceBg2", "audienceBg3"})
    EXPECT_FALSE(sounds(player)) << player;
}

TEST_F(Matches, SendTheirResultOnlyOnce) {
  play(storyMatch());
  c.seconds(10);
  scene().finishMatch(MatchEndReason::Skip);
  scene().finishMatch(MatchEndReason::GiveUp);
  const double time = scene().playback.live.time;
  c.frames(1);
  playToItsEnd();
  EXPECT_EQ(server.received.size(), 1u);
  const Value sent = server.last().body();
  EXPECT_EQ(sent["isSkipped"], true);
  EXPECT_EQ(sent["isGiveUp"], false);
  EXPECT_FALSE(sent.has("hashKey"));
  EXPECT_LT(time, 20);
}

TEST_F(Matches, AMatchDoesNotStartIfATeamIsIncompleteOrMissing) {
  const Value tenMen = storyMatch(), nobody = storyMatch(), noOpponent = storyMatch();
  tenMen["player"]["athletes"].take(0);
  nobody["player"]["athletes"].set(0, {});
  noOpponent.set("opponent", {});
  for (const Value& record : {tenMen, nobody, noOpponent}) {
    isBack = false;
    play(record, 0.5);
    EXPECT_TRUE(isBack);
    EXPECT_TRUE(result.isAbsent());
    EXPECT_EQ(c.text("place"), "7");
    EXPECT_EQ(c.toast(), "match_notPlayable");
    c.seconds(5);
  }
}

TEST_F(Matches, CanOnlyBeReplayedByTheSameGameVersion) {
  play(storyMatch());
  playToItsEnd();
  const Value played = server.last().body();
  Value stored = storyMatch();
  stored.set("ops", played["ops"]);
  stored.set("result", played["statistics"]);

  const auto watch = [&](const Value& version) {
    isBack = false;
    launch([this, stored, version]() -> Task<> {
      co_await replay(stored, version);
      isBack = true;
    });
    c.seconds(0.5);
  };
  for (const Value& version : {Value(999), Value("old"), Value()}) {
    // So the match had another result at that time
    if (version.isAbsent()) stored["result"]["player"].set("score", 77);
    watch(version);
    EXPECT_TRUE(isBack);
    EXPECT_EQ(c.toast(), "videoReplay_expired");
  }
  stored.set("result", server.last().body()["statistics"]);
  watch({});
  EXPECT_FALSE(isBack);
  playToItsEnd();
  EXPECT_EQ(server.received.size(), 1u);  // the result isn't submitted
}

}  // namespace club::match
