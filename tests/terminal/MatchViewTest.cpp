#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/match/PlayMatch.h"
#include "libs/Text.h"
#include "support/ClubTest.h"
#include "support/MatchStage.h"
#include "terminal/MatchView.h"
#include "trial/Matches.h"

namespace club::terminal {
namespace {

struct MatchView : match::MatchStage {};

TEST_F(MatchView, AnOpponentsNameBringsNoCommandsToTheTerminal) {
  info->getOpponentTeamData().set("teamName", "\033[2JRed\a <b>Star</b>\n");
  EXPECT_EQ(scoreLine(scene()), "Own 0-0 [2JRed <b>Star</b>  00:00");
}

// The man on the ball among them, and nobody who isn't there
TEST_F(MatchView, ACrowdShowsWhoHasRoom) {
  kickOff();
  frame(5);
  c.seconds(1);
  playback::Playback& shown = scene().playback;
  std::set<std::string> there;
  int number = 10;
  for (const playback::Slot slot : playback::allSlots) {
    info->athlete(shown.live.athleteAt(slot)).set("number", ++number);
    shown.characters[slot].pose.position = {1, 0, 10};
    there.insert(std::to_string(number) + (slot.isOwn() ? "" : "."));
  }
  shown.live.ballHandler = playback::allSlots.back();
  shown.ball.position = {1, 0, 10};
  std::vector<std::string> lines = pitchFromAbove(scene(), 12);
  EXPECT_THAT(lines.back(), testing::HasSubstr("7 yours  7. theirs  o ball"));
  lines.pop_back();
  const std::string pitch = join(lines, "\n");
  EXPECT_THAT(pitch, testing::ContainsRegex("o ?32\\.|32\\. ?o"));
  const std::regex figure("[0-9]+\\.?");
  for (std::sregex_iterator found(pitch.begin(), pitch.end(), figure), end; found != end; ++found)
    EXPECT_EQ(there.erase(found->str()), 1u) << pitch;
  EXPECT_LE(there.size(), 20u) << "several had room";
}

// ---- What is lost by leaving ----

TEST_F(MatchView, AMatchThatTookATryIsAskedForFromItsBeginning) {
  c.open(Bag);
  for (const char* type : {match::MatchType::PEAK, match::MatchType::LADDER}) {
    const Value record = sides::storyMatch(tables(), "Q101", 3, 5);
    record["baseInfo"].set("matchType", type);
    EXPECT_EQ(lostByLeaving(), "");
    launch([record]() -> Task<> { co_await match::playMatch(record); });
    for (int second = 0; second < 20; ++second) {
      c.seconds(1);
      ASSERT_THAT(lostByLeaving(), testing::HasSubstr("The try that it took is gone.")) << second;
    }
    scene().endMatch(match::MatchEnd::Skip);
    c.seconds(5);
  }
}

struct SeriesLeft : ClubTest {};

TEST_F(SeriesLeft, CostsItsChallengeUntilTheLastGame) {
  const auto waitFor = [&](const char* button) {
    for (int second = 0; second < 60 && !c.has(button); ++second) c.seconds(1);
  };
  open(PeakSeries);
  tap("fireBtn");
  EXPECT_EQ(lostByLeaving(), "");
  decideNext(club, 1, 0);
  c.tapNow("slots/0/btnChallenge");
  waitFor("skip");
  c.tapNow("skip");
  for (const char* next : {"btnContinue", "sweepBtn"}) {  // the result of the first game, and then its board
    waitFor(next);
    EXPECT_THAT(lostByLeaving(), testing::HasSubstr("The challenge that it took is gone")) << c.tree();
    tap(next);
  }
  while (c.has("sweepBtn")) tap("sweepBtn");
  EXPECT_EQ(lostByLeaving(), "");
}

struct QuizLeft : ClubTest {};

TEST_F(QuizLeft, CostsItsTryUntilTheLastAnswer) {
  const Value question = {{"desc", "Who?"}, {"option", Value::list({"He", "She"})}};
  server.on("littleGame/beginAnswer", {.val = {{"qlist", Value::list({question})}}});
  server.on("littleGame/answer", {.val = {{"answer", 0}, {"settlement", {{"correctCnt", 1}}}}});
  open(training::BrainQuiz, 1);
  EXPECT_EQ(lostByLeaving(), "");
  tap("btnStart");
  EXPECT_THAT(lostByLeaving(), testing::HasSubstr("The try that it took is gone"));
  tap("btn1");
  c.seconds(2);
  EXPECT_EQ(lostByLeaving(), "");
}

}  // namespace
}  // namespace club::terminal
