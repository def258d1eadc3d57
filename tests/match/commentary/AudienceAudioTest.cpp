#include <gmock/gmock.h>

#include <set>

#include "match/commentary/AudienceAudioManager.h"
#include "support/Client.h"
#include "tessel/StoreKeys.h"

namespace club::commentary {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

struct AudienceAudioTest : testing::Test {
  Client c;
  playback::LiveMatch live;
  std::shared_ptr<AudienceAudioManager> crowd = make<AudienceAudioManager>(live);
  AudienceAudioTest() { stage().root().add(crowd); }

  static std::string sounding(const char* player) {
    const auto source = audio().getPlayer(player);
    return source->isPlaying() ? source->clip.substr(source->clip.rfind('/') + 1) : "";
  }
  static double volume(const char* player) { return audio().getPlayer(player)->volume; }
  // All possible reactions, cheers and chants, collected in many attempts.
  std::set<std::string> answersTo(const CrowdTrigger& moment, int own, int theirs) {
    live.keyFrame.playerScore = own, live.keyFrame.opponentScore = theirs;
    std::set<std::string> answers;
    for (int i = 0; i < 60; ++i) {
      crowd->react(moment);
      for (const char* player : {"audienceCheerFirst", "audienceBg5"}) answers.insert(sounding(player));
      for (const char* player : {"audienceCheerFirst", "audienceCheerSecond", "audienceBg5"})
        audio().getPlayer(player)->stop();
      crowd->cheer({});
      c.frames(2);
    }
    answers.erase("");
    return answers;
  }
};

constexpr const char *cheer3 = "audience_track403.mp3", *cheer4 = "audience_track404.mp3",
                     *chant1 = "audience_track501.mp3", *chant2 = "audience_track502.mp3";

TEST_F(AudienceAudioTest, TheCrowdCheersWhenThePlayersTeamScoresOrWinsTheBall) {
  EXPECT_THAT(answersTo({CrowdEvent::Goal, true}, 1, 0),
              ElementsAre("audience_track401.mp3", "audience_track402.mp3"));
  EXPECT_THAT(answersTo({CrowdEvent::NoGoal, true}, 0, 0), ElementsAre("audience_track406.mp3"));
  EXPECT_THAT(answersTo({CrowdEvent::BallWon, true, true}, 0, 0),
              UnorderedElementsAre(cheer3, cheer4, chant1));
  EXPECT_THAT(answersTo({CrowdEvent::BallWon, true, false}, 0, 0), ElementsAre(chant1));
  EXPECT_THAT(answersTo({CrowdEvent::BallWon, false, true}, 0, 0), ElementsAre());
}

TEST_F(AudienceAudioTest, TheCrowdChantsDuringAttacksIfThePlayersTeamIsBehindOrFarAhead) {
  EXPECT_THAT(answersTo({CrowdEvent::Attack, true}, 2, 0), ElementsAre(chant2));
  EXPECT_THAT(answersTo({CrowdEvent::Attack, true}, 1, 0), ElementsAre());
  EXPECT_THAT(answersTo({CrowdEvent::Attack, false}, 0, 1), ElementsAre(chant2));
  EXPECT_THAT(answersTo({CrowdEvent::Attack, false}, 2, 0), ElementsAre());
}

TEST_F(AudienceAudioTest, CheerClipsPlayInOrderUntilANewCheerFadesThemOut) {
  crowd->cheer({6, 9});
  EXPECT_EQ(sounding("audienceCheerFirst"), "audience_track406.mp3");
  c.seconds(1.2);
  EXPECT_EQ(sounding("audienceCheerFirst"), "audience_track409.mp3");

  c.host().assets.setSoundLength(matchAudioPath + std::string("audience_track401.mp3"), 10);
  crowd->cheer({1});
  c.seconds(0.5);
  crowd->cheer({10});
  EXPECT_EQ(sounding("audienceCheerSecond"), "audience_track4010.mp3");
  c.seconds(0.75);
  EXPECT_LT(volume("audienceCheerFirst"), 0.5);
  c.seconds(1);
  EXPECT_EQ(sounding("audienceCheerFirst"), "");
}

TEST_F(AudienceAudioTest, TheCrowdRepeatsItsChantsWhileThePlayersTeamLeads) {
  const auto chanting = [&] { return !sounding("audienceBg5").empty(); };
  live.keyFrame.playerScore = 1;
  crowd->onMatchEvent(live.keyFrame, {});
  EXPECT_TRUE(chanting());
  c.seconds(1.5);
  EXPECT_FALSE(chanting());
  c.seconds(5);
  EXPECT_TRUE(chanting());
  live.keyFrame.opponentScore = 1;
  c.seconds(7);
  EXPECT_FALSE(chanting());
}

TEST_F(AudienceAudioTest, AReducedCrowdVolumeAlsoAppliesToLaterSounds) {
  crowd->onStart();
  c.seconds(0.25);
  crowd->fadeVolume(0.5, 0.5);
  c.seconds(2);
  EXPECT_NEAR(volume("audienceBg"), 0.35, 1e-9) << "the fade must also apply to the next clip";
  EXPECT_NEAR(volume("audienceBg3"), 0.15, 1e-9);
  stored::AreSoundEffectsOn.set(1);
  audio().setAudioVolume("sound", 0.5);
  EXPECT_NEAR(volume("audienceBg3"), 0.075, 1e-9) << "the volume setting must apply as well";
  crowd->fadeVolume(1, 0.5);
  c.seconds(1);
  EXPECT_NEAR(volume("audienceBg3"), 0.15, 1e-9);
}

TEST_F(AudienceAudioTest, TheCrowdApplaudsSubstitutions) {
  for (const playback::Slot slot : playback::athleteSlots) live.keyFrame.toAthleteId[slot] = {slot.index + 1};
  crowd->onNormalPlayOn(live.keyFrame, {});
  crowd->onNormalPlayOn(live.keyFrame, {});
  EXPECT_EQ(sounding("audienceBg6"), "");
  live.keyFrame.toAthleteId[playback::Slot{5}] = {30};
  crowd->onNormalPlayOn(live.keyFrame, {});
  EXPECT_EQ(sounding("audienceBg6"), "audience_track601.mp3");
}

TEST_F(AudienceAudioTest, StaysSilentOnceStopped) {
  crowd->onStart();
  c.seconds(1);
  crowd->destroyAllAudio();
  c.seconds(10);
  for (const char* player : {"audienceBg", "audienceBg2", "audienceBg3"}) EXPECT_EQ(sounding(player), "");
}

}  // namespace
}  // namespace club::commentary
