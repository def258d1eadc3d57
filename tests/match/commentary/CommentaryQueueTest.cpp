#include <gmock/gmock.h>

#include "match/commentary/CommentaryQueue.h"
#include "support/Client.h"

namespace club::commentary {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct Speaker : Node {
  CommentaryQueue queue{*this};
};

struct CommentaryQueueTest : testing::Test {
  Client c;
  CommentaryQueue& queue = c.open<Speaker>()->queue;

  // The clips that are heard during this time. Each is a second long.
  std::vector<std::string> heard(double time = 6) {
    std::vector<std::string> clips;
    for (double t = 0; t < time; t += Client::frameTime) {
      const std::string clip = sounding();
      if (!clip.empty() && (clips.empty() || clips.back() != clip)) clips.push_back(clip);
      c.frames();
    }
    return clips;
  }
  static std::string sounding() {
    const auto voice = audio().getPlayer("commentary");
    const std::string& path = voice->clip;
    const size_t name = path.rfind('/') + 1;
    return voice->isPlaying() ? path.substr(name, path.rfind('.') - name) : "";
  }
};

TEST_F(CommentaryQueueTest, PlaysTheClipsOfALineInOrder) {
  c.host().assets.remove("Assets/MorvaneRes/Game/Audio/Commentary/lost.mp3");
  queue.offer({"a", "", "lost", "b"}, Tier::Pass);
  EXPECT_THAT(heard(), ElementsAre("a", "b"));
  queue.offer({"c"}, Tier::Dribble);
  EXPECT_THAT(heard(), ElementsAre("c")) << "after a silence, any line may start";
}

TEST_F(CommentaryQueueTest, ShowsSubtitlesWhileALineIsSpoken) {
  queue.offer({"11_175", "11_089"}, Tier::Shoot);
  EXPECT_THAT(c.tree(), HasSubstr("The whistle goes. That's a foul. That's very close to the goal."));
  heard();
  EXPECT_THAT(c.tree(), Not(HasSubstr("whistle")));
}

TEST_F(CommentaryQueueTest, SplitsLongSubtitlesBetweenSentences) {
  queue.offer({"10_002", "16_002", "6", "10_003_2", "10_012", "10_020", "10_022"}, Tier::EnterMatch);
  std::vector<std::string> shown;
  for (int i = 0; i < 8 / Client::frameTime; ++i, c.frames())
    if (const std::string words = audio().getPlayer("commentary")->spokenText;
        !words.empty() && (shown.empty() || shown.back() != words))
      shown.push_back(words);
  EXPECT_THAT(shown,
              ElementsAre("Hello and welcome. Bring a coat, but do stay with us. This is the Portuguese "
                          "league, matchday 6 of the season.",
                          "On paper it's one thing, on grass it's another. It's raining, so the ball will "
                          "skid. Here we go!"));
}

TEST_F(CommentaryQueueTest, OnlyAMoreImportantLineReplacesTheCurrentOne) {
  queue.offer({"a", "b"}, Tier::Save);
  queue.offer({"lower"}, Tier::Skill, true);
  queue.offer({"equal"}, Tier::Save);
  queue.offer({"waits"}, Tier::Shoot, true);
  EXPECT_THAT(heard(2.5), ElementsAre("a", "b", "waits"));
  queue.offer({"goal", "!"}, Tier::StartMatch);
  EXPECT_THAT(heard(), ElementsAre("goal", "!")) << "the goal must interrupt the current clip";
}

TEST_F(CommentaryQueueTest, ALineWithoutAudioStillInterruptsALessImportantOne) {
  queue.offer({"a"}, Tier::Pass);
  queue.offer({""}, Tier::Save);
  EXPECT_THAT(heard(), ElementsAre());
}

TEST_F(CommentaryQueueTest, CreatesANewAudioChannelIfTheOldOneIsGone) {
  queue.offer({"a", "b"}, Tier::EnterMatch);
  queue.destroy();
  c.frames();
  queue.offer({"c"}, Tier::Dribble);
  EXPECT_THAT(heard(), ElementsAre("c"));
}

TEST_F(CommentaryQueueTest, AScriptedClipPlaysAtFullVolumeAfterAFadeOut) {
  queue.playScriptedClip("coach1");
  queue.fadeOut(0.5);
  c.seconds(0.7);
  EXPECT_EQ(audio().getPlayer("commentary")->volume, 0);
  queue.playScriptedClip("coach2");
  c.frames(3);
  EXPECT_EQ(audio().getPlayer("commentary")->volume, 1);
  EXPECT_EQ(sounding(), "coach2");
}

}  // namespace
}  // namespace club::commentary
