#include <gmock/gmock.h>

#include "core/Scope.h"
#include "core/Store.h"
#include "support/Client.h"
#include "tessel/Audio.h"

namespace club {
namespace {

using testing::ElementsAre;

TEST(Audio, ReportsTheEndOfEachClipOnce) {
  Client c;
  c.host().assets.setSoundLength("long", 2);
  c.host().assets.remove("missing");
  std::vector<std::string> log;
  const auto done = [&](std::string name) {
    return [&log, name](bool ended) { log.push_back(name + (ended ? " ended" : " replaced")); };
  };
  const auto screen = c.open<Node>();
  Scope shown(screen.get());
  shown.on(AudioPlayerFinished, [&](const std::string& name) { log.push_back(name); });
  const auto player = audio().getPlayer("ui");

  player->playAudio("short", 1, done("a"));
  player->playAudio("long", 1, done("b"));
  EXPECT_THAT(log, ElementsAre("a replaced"));
  c.seconds(1.5);
  player->pause();
  c.seconds(3);
  EXPECT_EQ(log.size(), 1);
  player->resume();
  c.seconds(1);
  EXPECT_THAT(log, ElementsAre("a replaced", "ui", "b ended"));

  player->playAudio("missing", 1, done("c"));
  c.frames();
  player->playAudio("long", 1, done("d"));
  player->stop();
  c.frames(2);
  EXPECT_THAT(log, ElementsAre("a replaced", "ui", "b ended", "ui", "c ended", "ui", "d ended"));

  screen->destroyNow();
  player->playAudio("short");
  c.seconds(2);
  EXPECT_EQ(log.size(), 7) << "the listener must end with its screen";
}

// A frame can take long if the computer is busy or the game is in the background.
TEST(Audio, ALoopKeepsPlayingAfterAVeryLongFrame) {
  Client c;
  const auto player = audio().getPlayer();
  player->playAudio("theme");
  player->loop = true;
  c.host().runFrame(60);
  c.seconds(5);
  EXPECT_TRUE(player->isPlaying());
}

TEST(Audio, ReportsEndedClipsEvenIfAListenerThrows) {
  Client c;
  int ends = 0;
  events().addEvent(AudioPlayerFinished, [] { throw std::runtime_error("broken"); });
  for (int i = 0; i < 2; ++i) {
    audio().getPlayer("ui")->playAudio("clip", 1, [&](bool) { ++ends; });
    c.seconds(2);
  }
  EXPECT_THAT(c.errors(), testing::HasSubstr("broken"));
  EXPECT_EQ(ends, 2);
}

TEST(Audio, TheVolumesOfClipAudioPlayerAndGameAreMultiplied) {
  Client c;
  const auto player = audio().getPlayer("ui");
  player->playAudio("clip", 0.5);
  player->setGlobalVol(0.8);
  audio().setGlobalVol(0.5);
  EXPECT_DOUBLE_EQ(player->volume, 0.2);
}

TEST(Audio, SoundEffectsCanBeTurnedOffWithoutSilencingTheMusic) {
  Client c;
  const auto player = audio().getPlayer("ui"), music = audio().getPlayer();
  audio().setAudioOnOff("sound", false);
  EXPECT_EQ(player->getGlobalVol(), 0);
  EXPECT_EQ(music->getGlobalVol(), 1);
  audio().setAudioVolume("music", 0.3);
  EXPECT_EQ(music->getGlobalVol(), 1) << "a switch that was never set must count as off";
  cache().setLocalData("keySettingsMusicOpen", 1, Persistence::Preference);
  audio().setAudioVolume("music", 0.3);
  EXPECT_EQ(music->getGlobalVol(), 0.3);
  player->destroyNow();
  EXPECT_NE(audio().getPlayer("ui"), player);
}

}  // namespace
}  // namespace club
