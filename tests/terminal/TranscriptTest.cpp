// Tests the text for screen readers, in a terminal that can't move its cursor.
#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "game/Screens.h"
#include "libs/Text.h"
#include "support/ClubTest.h"
#include "support/MatchStage.h"
#include "terminal/Styles.h"
#include "terminal/Terminal.h"
#include "tessel/Popups.h"

namespace club::terminal {
namespace {

using namespace playback;
using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

class Reader {
 public:
  explicit Reader(Client& client) : client_(client) { terminalFeatures.needsTranscript = true; }
  ~Reader() {
    terminalFeatures = {};
    std::fclose(output_);
    std::free(text_);
  }
  Reader(const Reader&) = delete;

  std::string listen(double seconds) {  // returns the new text
    for (; seconds > 0; seconds -= Client::frameTime) client_.frames(), terminal_.draw();
    const size_t from = std::exchange(heardSize_, size_);
    return {text_ + from, size_ - from};
  }
  std::string type(const std::string& line, double seconds = 1.5) {
    terminal_.execute(line);
    return listen(seconds);
  }

 private:
  char* text_ = nullptr;
  size_t size_ = 0, heardSize_ = 0;
  std::FILE* output_ = ::open_memstream(&text_, &size_);
  Client& client_;
  Terminal terminal_{client_.host(), output_};
};

// ---- Matches ----

struct MatchTranscript : match::MatchStage {
  static constexpr Slot ours{3};

  MatchTranscript() { c.host().texts.setTable(english()); }

  void offerShotAt(double time) {
    MatchFrame& asked = frame(time);
    asked.actions = {{.slot = ours,
                      .type = ActionType::Shoot,
                      .shot = Shot{.shooter = ours, .targetPosition = {2, 1, -goalLineZ}}}};
    asked.prompts = {{PromptKind::Shot, ours}};
    frame(time + 100);
  }
  void say(const commentary::Line& line) {
    scene().commentary->queue.stop();
    scene().commentary->queue.offer(line, commentary::Tier::EnterMatch);
  }
};

TEST_F(MatchTranscript, HasAPageForTheKickOffAndForAGoalAndOtherwiseOnlyNewCommentary) {
  kickOff();
  keyFrame(40, MatchState::TimedKickOff).playerScore = 1;
  keyFrame(41, MatchState::NormalPlayOn).playerScore = 1;
  frame(200);
  Reader reader(c);
  EXPECT_THAT(reader.listen(3),
              AllOf(HasSubstr(" Own  0-0  Opponent"), HasSubstr("[t] tactics"), Not(HasSubstr("│"))));
  reader.listen(10);
  say({"11_175"});
  EXPECT_EQ(reader.listen(3), "\"The whistle goes. That's a foul.\"\n");
  EXPECT_THAT(reader.listen(20), Not(HasSubstr("Own")));
  const std::string goal = reader.listen(10);
  EXPECT_EQ(split(goal, " Own  1-0  Opponent").size(), 2u) << goal;
  EXPECT_THAT(reader.type("active effects"), HasSubstr("No skill affects"));
}

TEST_F(MatchTranscript, ADecisionWaitsForThePlayerAndIsReadOnce) {
  kickOff();
  offerShotAt(10);
  Reader reader(c);
  const std::string decision = reader.listen(15);
  EXPECT_EQ(split(decision, "[sl] shoot left").size(), 2u) << decision;
  EXPECT_THAT(decision, AllOf(HasSubstr("(the match is paused)"), EndsWith("\n> ")));
  EXPECT_EQ(reader.listen(60), "");
  EXPECT_THAT(reader.type("nonsense"), AllOf(HasSubstr("Nothing here is called"), Not(HasSubstr("shoot"))));
  EXPECT_TRUE(script->left.empty()) << "the computer must not decide";
  EXPECT_THAT(reader.type("sl", 4), Not(HasSubstr("Own")));
  EXPECT_EQ(script->shots.size(), 1u);
}

TEST_F(MatchTranscript, ATeamThatDecidesByItselfDoesNotWaitForThePlayer) {
  kickOff();
  offerShotAt(10);
  for (int i = 0; i < 2; ++i) c.tap("accelerate");
  ASSERT_TRUE(info->isAuto());
  Reader reader(c);
  EXPECT_THAT(reader.listen(20), Not(HasSubstr("shoot left")));
  EXPECT_EQ(script->left.size(), 1u);
}

TEST_F(MatchTranscript, TheResultIsReadOnce) {
  const Value level = {{"score", 1}};
  server.on("match/match",
            {.val = {{"matchType", "quest"}, {"statistics", {{"player", level}, {"opponent", level}}}}});
  kickOff();
  frame(100);
  Reader reader(c);
  reader.listen(5);
  scene().finishMatch(match::MatchEndReason::Whistle);
  const std::string result = reader.listen(30);
  EXPECT_EQ(split(result, " Own  1-1  Opponent").size(), 2u) << result;
  EXPECT_THAT(result, HasSubstr("continue"));
}

// ---- Other pages ----

struct PageTranscript : ClubTest {};

TEST_F(PageTranscript, RepeatsNoPageUnlessMuchOfItHasChanged) {
  open(Bag);
  Reader reader(c);
  EXPECT_THAT(reader.listen(5), AllOf(StartsWith("\n BAG"), HasSubstr("[4] stickers"), EndsWith("\n> ")));
  EXPECT_EQ(reader.listen(60), "");
  EXPECT_EQ(reader.type("nonsense"), "Nothing here is called \"nonsense\".\n> ");
  showToast("The store has new offers.");
  EXPECT_THAT(reader.listen(5), AllOf(StartsWith("\nThe store has new offers."), Not(HasSubstr("BAG"))));
  EXPECT_THAT(reader.type("items"), StartsWith("\n BAG"));
}

// Without an answer, the game would seem to hang.
TEST_F(PageTranscript, AnswersEachCommandEvenIfTheAnswerIsTheSame) {
  open(Ladder);
  Reader reader(c);
  reader.listen(5);
  for (int i = 0; i < 3; ++i) {
    EXPECT_THAT(reader.type("nonsense", 3), AllOf(StartsWith("Nothing here"), EndsWith("\n> ")));
    EXPECT_THAT(reader.type("", 3), AllOf(StartsWith("Type 10b to select"), EndsWith("\n> ")));
    EXPECT_THAT(reader.type("", 3), AllOf(StartsWith("Type 10b to select"), EndsWith("\n> ")));
  }
}

TEST_F(PageTranscript, SaysThatOnlyAnEmptyLineConfirms) {
  open(Ladder);
  Reader reader(c);
  reader.listen(5);
  for (int i = 0; i < 2; ++i)
    EXPECT_THAT(reader.type("10b", 3), HasSubstr("press Enter without typing anything"));
  for (const char* line : {"unknown", ""}) reader.type(line, 3);
  EXPECT_EQ(requestCount("ladder/start"), 0) << "the player had typed something else";
  for (const char* line : {"10b", ""}) reader.type(line, 3);
  EXPECT_EQ(requestCount("ladder/start"), 1);
}

TEST_F(PageTranscript, AnswersAtLeastWithThePrompt) {
  open(Bag);
  Reader reader(c);
  for (const char* line : {"items", "?"}) reader.type(line, 3);
  for (const char* line : {"", "n"}) EXPECT_EQ(reader.type(line, 3), "\n> ") << line;
}

TEST_F(PageTranscript, DoesNotRepeatACountdownAfterACommand) {
  open(Activities, "TimeLimitVisit");
  Reader reader(c);
  EXPECT_THAT(reader.listen(5), testing::ContainsRegex("Time left .*:[0-9][0-9]"));
  EXPECT_EQ(reader.type("nonsense", 3), "Nothing here is called \"nonsense\".\n> ");
}

}  // namespace
}  // namespace club::terminal
