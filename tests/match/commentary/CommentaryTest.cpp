// The comments and cheers for events in a match. The test calls the listeners itself, without a playback.
#include <gmock/gmock.h>

#include <set>

#include "libs/Text.h"
#include "match/commentary/CommentaryManager.h"
#include "support/Client.h"

namespace club::commentary {
namespace {

using namespace playback;
using testing::AllOf;
using testing::AnyOf;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

constexpr Slot own{9}, mate{8}, theirs{20};

struct CommentaryTest : testing::Test {
  Client c;
  std::shared_ptr<match::MatchInfoModel> info = std::make_shared<match::MatchInfoModel>();
  LiveMatch live;
  std::shared_ptr<AudienceAudioManager> crowd = make<AudienceAudioManager>(live);
  std::shared_ptr<CommentaryManager> commentary;

  explicit CommentaryTest(HostOptions options = {}) : c(std::move(options)) {
    stage().root().add(crowd);
    for (const Slot slot : athleteSlots) live.keyFrame.toAthleteId[slot] = {slot.index + 1};
    info->data = {{"baseInfo", {{"matchType", match::MatchType::QUEST}}},
                  {"player", {{"formation", 1}, {"athletes", athletes(1, "Adrikovac6")}}},
                  {"opponent", {{"formation", 2}, {"athletes", athletes(12, "nobody")}}}};
    info->context.stage = "Q106";
    commentary = make<CommentaryManager>(info, live, *crowd, "SummerNight");
    stage().root().add(commentary);
  }

  // The commentators know the name of the first athlete only.
  static Value athletes(int firstId, const char* cid) {
    Value all = Value::list();
    for (int i = 0; i < 11; ++i)
      all.push({{"id", firstId + i}, {"cid", cid}, {"name", "Number " + std::to_string(firstId + i)}});
    return all;
  }

  void event(MatchState what, MatchStage stage = MatchStage::FirstHalf) {
    live.previousEvent = std::exchange(live.keyFrame.matchEvent, what);
    live.keyFrame.stage = stage;
    commentary->onMatchEvent(live.keyFrame, live.previousEvent);
  }
  void act(Action action) { commentary->onPlayerActionStart(action); }
  void dribble(Slot slot, Vec3 from = {}, Dribble dribble = {}) {
    act({.slot = slot, .type = ActionType::Dribble, .start = {from, 90}, .dribble = dribble});
  }
  void shotEnds(ShootResult result, Vec3 end = {}, Slot shooter = own) {
    act({.slot = shooter.isInPlayerTeam() ? opponentGoalkeeper : playerGoalkeeper,
         .type = ActionType::Save,
         .save = Save{.shooter = live.athleteIdAt(shooter),
                      .shootEndPosition = end,
                      .shootResult = result,
                      .ikGoal = 2}});
    commentary->onShootBallFlyEnd(result);
  }

  // The words that are spoken from now on, until there is silence.
  std::string heard() {
    Line line;
    std::string last;
    for (int quiet = 0; quiet < 4; c.frames()) {
      const auto voice = audio().getPlayer("commentary");
      const bool speaks = voice->isPlaying();
      quiet = speaks ? 0 : quiet + 1;
      const std::string clip = voice->clip.substr(voice->clip.rfind('/') + 1);
      if (speaks && clip != std::exchange(last, clip)) line.push_back(clip.substr(0, clip.rfind('.')));
    }
    return subtitleOf(line);
  }
};

TEST_F(CommentaryTest, TheOpeningMentionsTheWeatherAndCompetition) {
  commentary->onDisablePreMatch();
  const std::string opening = heard();
  EXPECT_THAT(
      opening,
      StartsWith("Good evening from under the floodlights. This is the Portuguese league, matchday "));
  EXPECT_THAT(opening, EndsWith("Here we go!"));

  info->context = {};
  commentary->onDisablePreMatch();
  EXPECT_THAT(heard(), Not(HasSubstr("league"))) << "without details, the league must not be mentioned";
}

TEST_F(CommentaryTest, AnnouncesTheStartAndEndOfEveryPeriod) {
  using enum MatchState;
  using Stage = MatchStage;
  event(NontimedKickOff, Stage::FirstHalf);
  EXPECT_EQ(heard(), "");
  event(NormalPlayOn, Stage::FirstHalf);
  EXPECT_THAT(heard(), Not(""));
  event(ThrowIn, Stage::FirstHalf), heard();
  event(NormalPlayOn, Stage::FirstHalf);
  EXPECT_EQ(heard(), "");
  live.keyFrame.playerScore = 1;
  event(NontimedKickOff, Stage::SecondHalf);
  EXPECT_THAT(heard(), StartsWith("That's the first half: 1-0"));
  event(NormalPlayOn, Stage::SecondHalf);
  EXPECT_THAT(heard(), StartsWith("The second half is on"));
  event(PenaltyShootOutKick, Stage::PenaltyShootOut);
  EXPECT_EQ(heard(), "Ninety minutes, and nothing is settled!");
  event(NormalPlayOn, Stage::PenaltyShootOut);
  EXPECT_THAT(heard(), StartsWith("It will be penalties."));
}

TEST_F(CommentaryTest, TheClosingCommentSuitsTheFinalScore) {
  struct Case {
    int own, theirs, shootOut;
    const char* words;
  };
  for (const auto& [player, opponent, shootOut, words] :
       {Case{2, 0, 0, "2-0: our side take the win, "},
        {0, 3, 0, "0-3: the other side take the win, and they did it in style"},
        {1, 1, 0, "They shake hands on it."},
        {1, 1, 4, "5-1: our side hold their nerve"}}) {
    live.keyFrame.playerScore = player, live.keyFrame.opponentScore = opponent;
    live.keyFrame.playerShootOutScore = shootOut, live.inPenaltyShootOut = shootOut > 0;
    event(MatchState::GameOver, MatchStage::GameOver);
    EXPECT_THAT(heard(), HasSubstr(words));
  }
}

TEST_F(CommentaryTest, SubtitlesIncludeNamesThatHaveNoRecording) {
  info->getPlayerTeamData().set("athletes", athletes(1, "nobody"));
  commentary = make<CommentaryManager>(info, live, *crowd, "SummerNight");
  stage().root().add(commentary);
  for (const Slot slot : {mate, theirs}) {
    dribble(slot), dribble(slot);
    EXPECT_THAT(audio().getPlayer("commentary")->spokenText,
                StartsWith("Number " + std::to_string(slot.index + 1) + ' '));
    heard();
  }
}

TEST_F(CommentaryTest, CommentsOnlyOnceOnALongDribble) {
  dribble(own);
  EXPECT_EQ(heard(), "");
  dribble(own);
  EXPECT_EQ(heard(), "Adrikovac carries it through the centre circle.");
  dribble(own);
  EXPECT_EQ(heard(), "");
  dribble(theirs), dribble(theirs);
  EXPECT_EQ(heard(), "Carries it through the centre circle.") << "opponents must not be named";
}

TEST_F(CommentaryTest, TheCommentOnAPassDependsOnItsDirection) {
  const auto pass = [&](Vec3 from, Vec3 to, bool isHigh = false) {
    act({.slot = own,
         .type = ActionType::Pass,
         .start = {from},
         .pass = Pass{.targetPosition = to, .isHigh = isHigh}});
    return heard();
  };
  // The player's team defends the north goal, so it plays towards -z.
  EXPECT_EQ(pass({25, 0, 10}, {25, 0, -40}), "Adrikovac looks forward and finds a way.");
  EXPECT_EQ(pass({0, 0, 10}, {0, 0, -40}), "Adrikovac plays it into the box!");
  EXPECT_EQ(pass({25, 0, 40}, {25, 0, 0}, true), "") << "a clearance must have no comment";
  EXPECT_EQ(pass({25, 0, 40}, {25, 0, -40}, true), "Adrikovac goes long, right over the midfield!");
  act({.slot = mate, .type = ActionType::Catch});
  EXPECT_EQ(heard(), "Adrikovac brings the high ball under control.");
}

TEST_F(CommentaryTest, EachKindOfSetPieceHasItsOwnComment) {
  using enum MatchState;
  const std::tuple<MatchState, ActionType, const char*> cases[] = {
      {ThrowIn, ActionType::Pass, "^Adrikovac (takes the throw|throws it in)\\.$"},
      {CornerKick, ActionType::Pass, "corner"},
      {GoalKick, ActionType::Pass, "^Adrikovac takes the goal kick\\.$"},
      {CenterDirectFreeKick, ActionType::Shoot, "free kick|wall|goes for|three steps|corner!"},
      {PenaltyKick, ActionType::Shoot, "penalty|spot"}};
  for (const auto& [restart, action, words] : cases) {
    event(restart), heard();
    event(NormalPlayOn), heard();
    act({.slot = own, .type = action, .isStartOnNormalPlayOn = true, .pass = Pass{}, .shot = Shot{}});
    EXPECT_THAT(heard(), testing::ContainsRegex(words));
  }

  event(MatchState::TimedKickOff), heard();
  event(MatchState::NormalPlayOn);
  EXPECT_EQ(heard(), "Back to the centre spot, and on we go.");
  act({.slot = own, .type = ActionType::Pass, .isStartOnNormalPlayOn = true, .pass = Pass{}});
  act({.slot = mate, .type = ActionType::Catch});
  EXPECT_EQ(heard(), "");
}

struct CommentaryWithoutPictures : CommentaryTest {
  CommentaryWithoutPictures() : CommentaryTest({.rendersGraphics = false}) {}
};

TEST_F(CommentaryWithoutPictures, FinishesAGoalCommentEvenAfterPlayResumes) {
  event(MatchState::NormalPlayOn), heard();
  shotEnds(ShootResult::Goal);
  c.frames(3);
  event(MatchState::TimedKickOff);
  event(MatchState::NormalPlayOn);
  EXPECT_THAT(heard(), AllOf(Not(IsEmpty()), Not(HasSubstr("Back to the centre spot"))));
}

TEST_F(CommentaryWithoutPictures, AGoalInterruptsTheLineAboutTheShot) {
  const auto heardAtOnce = [&] {
    c.frames();
    return audio().getPlayer("commentary")->spokenText;
  };
  commentary->onPostShoot({}, {.shooter = own});
  ASSERT_EQ(heardAtOnce(), "Adrikovac!");
  shotEnds(ShootResult::Goal);
  EXPECT_THAT(heardAtOnce(), AllOf(Not(IsEmpty()), Not("Adrikovac!")));
}

TEST_F(CommentaryTest, SpeaksOnlyTheNamesThatWereRecorded) {
  const auto caught = [&] {
    std::set<std::string> said;
    for (int i = 0; i < 30; ++i) act({.slot = mate, .type = ActionType::Catch}), said.insert(heard());
    return said;
  };
  EXPECT_THAT(caught(), testing::Contains("Adrikovac."));
  info->data["player"].set("athletes", athletes(1, "nobody"));
  commentary = make<CommentaryManager>(info, live, *crowd, "SummerNight");
  stage().root().add(commentary);
  for (const std::string& words : caught())
    EXPECT_THAT(words, AnyOf("", HasSubstr(" man "), HasSubstr("player ")));
}

TEST_F(CommentaryTest, WaitsForTheOutcomeBeforeCommentingOnAShot) {
  act({.slot = opponentGoalkeeper, .type = ActionType::Save, .save = Save{.shootResult = ShootResult::Goal}});
  EXPECT_EQ(heard(), "");
  commentary->onShootBallFlyEnd(ShootResult::Goal);
  EXPECT_NE(heard(), "");
}

TEST_F(CommentaryTest, CommentsOnMissesSavesAndCorners) {
  shotEnds(ShootResult::Miss, {0, 3.44, 0});
  EXPECT_THAT(heard(), EndsWith("Goal kick."));
  shotEnds(ShootResult::Bounced);
  EXPECT_THAT(heard(), EndsWith("That went behind off the keeper. It's a corner."));

  event(MatchState::PenaltyKick), event(MatchState::NormalPlayOn), heard();
  act({.slot = own, .type = ActionType::Shoot, .isStartOnNormalPlayOn = true, .shot = Shot{}});
  shotEnds(ShootResult::Miss);
  EXPECT_THAT(heard(), EndsWith("Adrikovac misses the penalty! He can't believe it."));
}

TEST_F(CommentaryTest, AMissFromOpenPlayIsNotCalledAMissedPenalty) {
  event(MatchState::PenaltyKick), event(MatchState::NormalPlayOn), heard();
  act({.slot = own, .type = ActionType::Shoot, .isStartOnNormalPlayOn = true, .shot = Shot{}});
  event(MatchState::ThrowIn), event(MatchState::NormalPlayOn), heard();
  shotEnds(ShootResult::Miss, {0, 3.44, 0});
  EXPECT_THAT(heard(), EndsWith("Goal kick."));
}

TEST_F(CommentaryTest, TheCommentOnAGoalDependsOnTheScore) {
  std::set<std::string> remarks;
  const auto remarksAt = [&](int ownScore, int theirScore, double time) {
    live.keyFrame.playerScore = ownScore, live.keyFrame.opponentScore = theirScore, live.time = time;
    std::string all;
    for (int i = 0; i < 40; ++i) shotEnds(ShootResult::Goal), all += heard() + '\n';
    return all;
  };
  EXPECT_THAT(remarksAt(3, 1, 100), HasSubstr("Adrikovac is enjoying himself!"));
  EXPECT_THAT(remarksAt(0, 1, 100), HasSubstr("Adrikovac brings them level!"));
  EXPECT_THAT(remarksAt(0, 1, 174), HasSubstr("Adrikovac equalises at the very last moment!"));
  EXPECT_THAT(remarksAt(0, 5, 100), HasSubstr("Adrikovac doesn't even celebrate"));
  live.inPenaltyShootOut = true;
  EXPECT_THAT(remarksAt(0, 1, 174), Not(HasSubstr("last moment"))) << "a shoot-out can't run out of time";
}

TEST_F(CommentaryTest, CommentsOnAShootingSkillOnlyWhenTheShotIsTaken) {
  commentary->onAthleteSkill({.slot = own, .skillId = "D06"});
  EXPECT_EQ(heard(), "");
  commentary->onPostShoot({}, {.shooter = own});
  EXPECT_THAT(heard(),
              AnyOf("Adrikovac hits it like a cannonball!", "Adrikovac puts all he has into that one!",
                    "Adrikovac won't let the keeper hold that!"));
}

TEST_F(CommentaryTest, ShoutsTheShootersNameIfItWasRecorded) {
  const auto strike = [&](Slot shooter) {
    act({.slot = shooter, .type = ActionType::Shoot, .shot = Shot{}});
    commentary->onPostShoot({}, {.shooter = shooter});
    return heard();
  };
  EXPECT_EQ(strike(own), "Adrikovac!");
  EXPECT_EQ(strike(theirs), subtitleOf(Line{"11_205"}));
}

TEST_F(CommentaryTest, IsSilentDuringReplaysAndScriptedMatches) {
  commentary->initPlaybackClip({});
  shotEnds(ShootResult::Goal);
  EXPECT_EQ(heard(), "");
  commentary->onPlaybackEnds();
  shotEnds(ShootResult::Goal);
  EXPECT_NE(heard(), "");

  info->isDemoMatch = true;
  shotEnds(ShootResult::Goal);
  event(MatchState::ThrowIn);
  EXPECT_EQ(heard(), "");
  commentary->onBallActionStart({.type = BallActionType::Shoot});
  EXPECT_EQ(audio().getPlayer("other")->clip, kickBallAudioPath) << "the kick must still be heard";
}

}  // namespace
}  // namespace club::commentary
