#include <algorithm>

#include "core/Tables.h"
#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardModel.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "trial/training/QuizQuestions.h"

namespace club::training {
namespace {

double levelsOf(const Value& card) {
  double sum = 0;
  for (const Value& skill : card["skills"].items()) sum += skill["lvl"].num();
  return sum;
}

struct TrainingTest : ClubTest {
  explicit TrainingTest(int level = 20) : ClubTest({.level = level}) { open(Home); }

  void enter(const char* discipline) {
    go(Training);
    waitUntilIdle();
    tap(discipline);
  }
  // Returns the sum of the card's skill levels, as the client knows them.
  double known(const Value& pcid) { return levelsOf(PlayerCardsMapModel().getCardData(pcid)); }
  Value first() { return club.requireCard(lastRequest("littleGame/sweep")["pcid"]); }
};

// ---- Selecting the card ----

TEST_F(TrainingTest, SkippingADrillStillImprovesExactlyOneSkill) {
  enter("shoot");
  EXPECT_EQ(c.text("trainDesc"),
            "Select a player for the shooting drill. His skills improve if you play it well or skip it.");
  tap("sweep");
  EXPECT_EQ(requestCount("littleGame/sweep"), 0) << "no card is selected";
  tap("scroll/0/btnClick");
  const std::string name = c.text("trainPlayerFrame/name");
  double before = 0;
  for (const Value& card : club.player["cards"].items()) before += levelsOf(card);
  server.once("littleGame/sweep", {.fault = ConnectionFault::ReplyLost});
  tap("sweep");
  tap("button1");  // sends the request again
  double after = 0;
  for (const Value& card : club.player["cards"].items()) after += levelsOf(card);
  EXPECT_EQ(after, before + 1);
  const Value pcid = lastRequest("littleGame/sweep")["pcid"];
  EXPECT_EQ(known(pcid), levelsOf(club.requireCard(pcid)));
  EXPECT_EQ(c.text("nameTxt"), name);
  EXPECT_TRUE(c.isVisible("complete"));
  EXPECT_TRUE(c.isVisible("skill1"));
  EXPECT_FALSE(c.isVisible("skill2"));
  tap("clickArea");
  tap("close");
  EXPECT_EQ(c.text("remainingTimes"), "4");
}

TEST_F(TrainingTest, ADoubleTapOnSkipDoesNotCloseTheTrainingResult) {
  enter("shoot");
  tap("scroll/0/btnClick");
  c.tapNow("sweep");
  c.seconds(0.1);
  c.tapNow("clickArea");
  EXPECT_TRUE(c.isVisible("skill1"));
}

TEST_F(TrainingTest, ADrillListsOnlyCardsItCanImprove) {
  const auto listed = [&](const Value& card, const char* discipline) {
    logInAgain();
    enter(discipline);
    tap("scroll/0/btnClick");
    const auto& all = PlayerCardsMapModel().getCardList();
    EXPECT_GT(all.size(), 0U);
    const bool isThere =
        c.find("scroll")->children().size() > 0 &&
        treeText(*c.find("scroll")).find(CardModel::owned(card["pcid"]).getName()) != std::string::npos;
    tap("close");
    c.back();
    waitUntilIdle();
    return isThere;
  };
  const Value keeper = [&] {
    for (const Value& card : club.player["cards"].items())
      if (CardModel::owned(card["pcid"]).isGKPlayer() && card["upgrade"].num() >= 2 &&
          CardModel::owned(card["pcid"]).getCardQuality() > 1)
        return card;
    return Value();
  }();
  ASSERT_TRUE(keeper.isRecord());
  EXPECT_TRUE(listed(keeper, "save"));
  EXPECT_FALSE(listed(keeper, "shoot"));
  keeper.set("upgrade", 1);
  EXPECT_FALSE(listed(keeper, "save"));
  EXPECT_FALSE(listed(club.card("Torosalan1", {.upgrade = 2}), "save")) << "of the lowest quality";
  const Value learned = club.card("Aberwenlli5", {.lvl = 20, .upgrade = 2});
  EXPECT_TRUE(listed(learned, "save"));
  for (const Value& skill : learned["skills"].items()) {
    skill.set("isOpen", true);
    skill.set("lvl", 99);
  }
  EXPECT_FALSE(listed(learned, "save")) << "all skills are at their limit";
}

TEST_F(TrainingTest, StartersAreListedFirst) {
  club.card("Aberwenlli5", {.lvl = 50, .upgrade = 5});  // better than all others
  logInAgain();
  enter("theory");
  tap("scroll/0/btnClick");
  tap("sweep");
  const Value team = PlayerTeamsModel().getCurrentTeam();
  EXPECT_TRUE(isPlayerAmongStarters(team, lastRequest("littleGame/sweep")["pcid"]));
}

TEST_F(TrainingTest, SubstitutesAreListedBeforeTheRemainingCards) {
  club.card("Aberwenlli5", {.lvl = 50, .upgrade = 5});  // a better goalkeeper than both
  logInAgain();
  enter("save");
  tap("scroll/1/btnClick");
  tap("sweep");
  EXPECT_TRUE(isPlayerOnBench(PlayerTeamsModel().getCurrentTeam(), lastRequest("littleGame/sweep")["pcid"]));
}

TEST_F(TrainingTest, CardsAtTheirCurrentSkillLimitAreListedButCannotTrain) {
  for (const Value& card : club.player["cards"].items())
    for (const Value& skill : card["skills"].items()) skill.set("lvl", skill["skillMaxLvl"]);
  for (const Value& card : club.player["cards"].items()) card["skills"][0].set("isOpen", false);
  logInAgain();
  enter("shoot");
  tap("scroll/0/btnClick");
  EXPECT_TRUE(c.isVisible("maxSkillHint"));
  for (const char* button : {"train", "sweep"}) {
    tap(button);
    EXPECT_EQ(c.toast(), "All of this player's skills have reached their current limits.");
  }
  EXPECT_EQ(requestCount("littleGame/sweep"), 0);
}

TEST_F(TrainingTest, ACardThatReachesItsSkillLimitIsMarkedImmediately) {
  for (const Value& card : club.player["cards"].items()) {
    for (const Value& skill : card["skills"].items()) skill.set("lvl", skill["skillMaxLvl"]);
    card["skills"][0].set("lvl", card["skills"][0]["skillMaxLvl"].num() - 1);
  }
  logInAgain();
  enter("shoot");
  tap("scroll/0/btnClick");
  EXPECT_FALSE(c.isVisible("maxSkillHint"));
  tap("sweep");
  tap("clickArea");
  EXPECT_TRUE(c.isVisible("maxSkillHint") && c.isVisible("scroll/0/maxPointSign"));
}

TEST_F(TrainingTest, TrainingAttemptsAreLimitedPerDay) {
  enter("shoot");
  tap("scroll/0/btnClick");
  for (int i = 0; i < 5; ++i) {
    tap("sweep");
    tap("clickArea");
  }
  EXPECT_EQ(requestCount("littleGame/sweep"), 5);
  tap("sweep");
  EXPECT_EQ(requestCount("littleGame/sweep"), 5);
  EXPECT_EQ(c.toast(), "You have no drills left today.");
  EXPECT_NE(ask(server, "littleGame/sweep", lastRequest("littleGame/sweep")).refusal, "");
  tap("close");
  tap("dribble");
  EXPECT_EQ(scenes().getTopCtrl()->path, Training.path);

  tap("theory");  // has its own attempts
  tap("scroll/0/btnClick");
  for (int i = 0; i < 2; ++i) {
    tap("sweep");
    tap("clickArea");
  }
  tap("close");
  EXPECT_TRUE(c.isVisible("theoryDisable"));
  EXPECT_EQ(lastRequest("littleGame/sweep")["gameID"], "501");
}

struct NewTrainingTest : TrainingTest {
  NewTrainingTest() : TrainingTest(15) {}
};
TEST_F(NewTrainingTest, DrillsCannotBeSkippedBeforeLevelSixteen) {
  for (const Value& card : club.player["cards"].items()) card.set("upgrade", 3);
  logInAgain();
  enter("theory");
  tap("scroll/0/btnClick");
  tap("sweep");
  EXPECT_EQ(c.text("content"), "You can skip drills from squad level 16.") << c.tree();
  EXPECT_EQ(requestCount("littleGame/sweep"), 0);
}

// ---- The quiz ----

struct QuizTest : TrainingTest {
  QuizTest() {
    enter("theory");
    tap("scroll/0/btnClick");
    tap("train");
    tap("btnStart");
  }
  // Returns the button with the right answer, or with a wrong one.
  std::string answer(bool isRight) {
    const std::string asks = c.text("question").substr(c.text("question").find(' ') + 1);
    const auto* question = std::ranges::find(quizQuestions, asks, &QuizQuestion::text);
    for (int i = 1; i <= 4; ++i) {
      const std::string button = "btn" + std::to_string(i);
      if (c.isVisible(button) && (c.text(button + "/text") == question->answers[0]) == isRight) return button;
    }
    return "none";
  }
};

TEST_F(QuizTest, AnsweringAllTenQuestionsImprovesTheCard) {
  const Value pcid = lastRequest("littleGame/beginAnswer")["pcid"];
  const double before = known(pcid);
  server.once("littleGame/answer", {.fault = ConnectionFault::ReplyLost});
  for (int i = 0; i < 10; ++i) {
    const std::string button = answer(i != 3);
    c.seconds(0.5);
    tap(button);
    if (i == 0) tap("button1");  // the reply was lost, so the request is sent again
    EXPECT_EQ(lastRequest("littleGame/answer")["id"], i);
    EXPECT_EQ(c.isVisible(button + "/wrongBg"), i == 3);
    EXPECT_EQ(c.isVisible(button + "/rightIcon"), i != 3);
    for (int each = 1; each <= 4; ++each) {
      const std::string other = "btn" + std::to_string(each);
      EXPECT_EQ(c.isVisible(other + "/rightLight"), i == 3 && other == answer(true)) << i;
    }
    c.seconds(1.2);
  }
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("perfect"));
  EXPECT_EQ(known(pcid), before + 2);
  EXPECT_EQ(known(pcid), levelsOf(club.requireCard(pcid)));
  tap("clickArea");
  EXPECT_EQ(c.text("resultCount"), "Correct answers: 9");
  EXPECT_TRUE(c.isVisible("bigSuccess"));
  tap("btnBack");
  EXPECT_EQ(scenes().getTopCtrl()->path, Training.path);
  EXPECT_EQ(c.text("extraInfo"), "Quizzes left: 1");
}

TEST_F(QuizTest, AQuestionTimesOutAfterTenSeconds) {
  EXPECT_TRUE(c.isVisible("bar1/green"));
  c.seconds(5);
  EXPECT_FALSE(c.isVisible("bar5"));
  EXPECT_TRUE(c.isVisible("bar10/orange"));
  c.seconds(5.5);
  EXPECT_EQ(lastRequest("littleGame/answer")["result"], 5);
  EXPECT_GE(lastRequest("littleGame/answer")["useTime"].num(), 10);
  for (int i = 1; i <= 4; ++i) EXPECT_FALSE(c.isVisible("btn" + std::to_string(i) + "/selected"));
}

TEST_F(QuizTest, TheBackButtonAppearsOnlyAfterAFailedRequest) {
  const auto wayOut = [this] {
    c.back();
    waitUntilIdle();
    EXPECT_TRUE(c.isVisible("question"));
    return c.isVisible("btnBack");
  };
  EXPECT_FALSE(wayOut());
  server.once("littleGame/answer", {.val = "busy", .code = 9});
  tap("btn1");
  tap("button2");
  EXPECT_TRUE(c.isVisible("btnBack")) << "not every phone has a back key";
  tap("btn1");
  EXPECT_FALSE(wayOut()) << "the quiz continues";
  server.on("littleGame/answer", {.val = "busy", .code = 9});
  c.seconds(1);
  tap("btn1");
  tap("button2");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().getTopCtrl()->path, Training.path);
}

TEST_F(TrainingTest, FourCorrectAnswersAreASuccessAndEightABigSuccess) {
  enter("theory");
  tap("scroll/0/btnClick");
  server.on("littleGame/beginAnswer",
            {.val = {{"qlist", Value::list({{{"desc", "Who?"}, {"option", Value::list({"He", "She"})}}})}}});
  for (const auto& [right, success, bigSuccess] :
       {std::tuple{3, false, false}, {4, true, false}, {7, true, false}, {8, false, true}}) {
    server.on("littleGame/answer",
              {.val = {{"answer", 0}, {"isCorrect", true}, {"settlement", {{"correctCnt", right}}}}});
    open(BrainQuiz, PlayerCardsMapModel().getCardList()[0]);
    tap("btnStart");
    tap("btn1");
    c.seconds(2);
    dialogs().closeScreenDialogs();
    waitUntilIdle();
    EXPECT_EQ(c.isVisible("resultArea/success"), success) << right << c.tree();
    EXPECT_EQ(c.isVisible("resultArea/bigSuccess"), bigSuccess) << right;
  }
}

// ---- Rankings ----

TEST_F(TrainingTest, TheRankingShowsThePlayersBestResult) {
  go(Training);
  waitUntilIdle();
  tap("btnRank");
  EXPECT_EQ(c.text("own/normalRank"), "Not ranked");
  EXPECT_EQ(c.text("own/detailCount"), "--");
  EXPECT_EQ(c.text("own/detailTitle"), "Goals");
  Value defender;
  for (const Value& card : club.player["cards"].items())
    if (tables()["Card"][card["cid"]]["position"][0] == "DC") defender = card["pcid"];
  for (const double result : {8.0, 6.25, 7.0})
    ask(server, "littleGame/play", {{"gameID", "301"}, {"pcid", defender}, {"result", result}});
  tap("tabGroup/2");
  EXPECT_EQ(lastRequest("littleGame/rankInfo")["cate"], 3);
  EXPECT_EQ(c.text("own/detailCount"), "6'25''");
  EXPECT_FALSE(c.isVisible("own/normalRank") && !c.text("own/normalRank").empty());
  server.on("littleGame/rankInfo", {.val = "busy", .code = 9});
  tap("tabGroup/4");
  tap("button2");
  EXPECT_EQ(c.text("own/detailTitle"), "Time") << "must keep the last table";
}

TEST_F(TrainingTest, TheQuizRankingAppearsOnlyAfterTheQuizIsUnlocked) {
  for (const bool isQuizOpen : {false, true}) {
    open(Home);
    open(Ranks, isQuizOpen);
    EXPECT_EQ(c.isVisible("tabGroup/4"), isQuizOpen) << c.tree();
  }
}

TEST_F(TrainingTest, IfMoreThanTwoSkillsImproveOnlyTheFirstIsShown) {
  const Value gain = {{"sid", "1"}, {"before", 1}, {"after", 2}},
              pcid = PlayerCardsMapModel().getCardList()[0];
  for (const auto& [gains, second] :
       {std::pair{Value::list({gain, gain}), true}, {Value::list({gain, gain, gain}), false}}) {
    open(Outcome, Value{{"score", "success"}, {"cardInfo", {{"pcid", pcid}, {"lvl", 1}}}, {"reward", gains}});
    EXPECT_TRUE(c.isVisible("skill1")) << c.tree();
    EXPECT_EQ(c.isVisible("skill2"), second);
  }
}

// No question or result will come. A message says so, and the training centre opens again.
TEST_F(TrainingTest, AQuizWithMissingDataReturnsToTheTrainingBase) {
  const Value question = {{"desc", "q"}, {"option", Value::list({"a", "b"})}};
  server.on("littleGame/answer", {.val = {{"isCorrect", true}, {"answer", 0}}});
  for (const Value& questions : {Value::list(), Value::list({question})}) {
    server.on("littleGame/beginAnswer", {.val = {{"qlist", questions}}});
    enter("theory");
    tap("scroll/0/btnClick");
    tap("train");
    tap("btnStart");
    if (questions.size() > 0) tap("btn1");
    c.seconds(3);
    EXPECT_EQ(scenes().curSceneInfo()->path, Training.path);
  }
}

// The final reply has the card's id beside the new record.
TEST_F(TrainingTest, FinishingAQuizUpdatesTheCardAndShowsIt) {
  const Value pcid = PlayerCardsMapModel().getCardList()[0],
              learned = PlayerCardsMapModel().getCardData(pcid).clone();
  learned.take("pcid");
  learned["skills"][0].set("lvl", 77);
  const Value outcome = {{"pcid", pcid}, {"cardInfo", learned}, {"score", "success"}};
  server.on("littleGame/beginAnswer",
            {.val = {{"qlist", Value::list({{{"desc", "Who?"}, {"option", Value::list({"He", "She"})}}})}}});
  server.on("littleGame/answer", {.val = {{"answer", 0},
                                          {"isCorrect", true},
                                          {"settlement", {{"correctCnt", 5}, {"result", outcome}}}}});
  open(BrainQuiz, pcid);
  tap("btnStart");
  tap("btn1");
  c.seconds(2);
  EXPECT_EQ(PlayerCardsMapModel().getCardData(pcid)["skills"][0]["lvl"], 77);
  EXPECT_EQ(c.text("nameTxt"), CardModel::owned(pcid).getName());
}

}  // namespace
}  // namespace club::training
