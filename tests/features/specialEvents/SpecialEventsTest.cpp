// Special events without matches on screen. The test sets the results.
#include "features/lineup/LineUpCtrl.h"
#include "features/specialEvents/SpecialEvents.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "rules/AccountConstants.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "tessel/Dialogs.h"
#include "trial/Matches.h"

namespace club::specialEvents {
namespace {

struct EventsTest : ClubTest {
  const Value remembered = club.modeState(
      "specialEvents", {{"teams", Value::record()}, {"list", Value::record()}, {"videos", Value::record()}});

  EventsTest() {
    open(Home);
    dialogs().closeScreenDialogs();
  }
  // Uses the everyday line-up for the event.
  void save(int event) {
    const Value team = club.player["teams"]["teams"][0].clone();
    team.set("tid", event);
    remembered["teams"].set(std::to_string(event), team);
  }
  void visit(int event) {
    open(SpecialEvents);
    open(Challenges, event);
  }
  void play(int goals, int against) {
    planResult(club, goals, against);
    tap("challengeBtn");
    c.seconds(1);
    waitUntilIdle();
  }
  void close() {  // closes the rewards
    for (int i = 0; i < 20 && dialogs().topDialog(); ++i) {
      c.tapNow("mask");
      c.seconds(1);
    }
  }
  std::string button() { return c.text("challengeBtn/label") + c.text("whyNot"); }
};

TEST_F(EventsTest, TheListMarksOpenEventsAndThoseWithAttemptsLeft) {
  server.on(
      "specific/index",
      {.val = {
           {"openStatus",
            {{"open", Value::list({1, 3})}, {"mask", Value::list({2})}, {"grey", Value::list({4, 5, 6})}}},
           {"typeList", {{"1", {{"times", 1}}}, {"3", {{"times", 0}}}}}}});
  open(SpecialEvents);
  const auto flag = [&](int index, const char* part) {
    return c.isVisible("events/" + std::to_string(index) + "/" + part);
  };
  for (int index = 0; index < 4; ++index) {
    const bool isOpen = index < 2;
    EXPECT_EQ(flag(index, "itemButton/lit"), isOpen) << index;
    EXPECT_EQ(flag(index, "itemButton/dark"), !isOpen) << index;
    EXPECT_EQ(flag(index, "redPoint"), index == 0) << index;
  }
  EXPECT_FALSE(c.isVisible("leftArrow")) << c.tree();
  EXPECT_TRUE(c.isVisible("rightArrow")) << "there are more events";
}

TEST_F(EventsTest, EditingAnEventsLineUpDoesNotChangeTheRegularOne) {
  const Value own = club.player["teams"].clone();
  server.once("specific/getTeam", {.val = Value::record()});  // a server without a line-up for the event
  server.once("specific/updateMatch", {.val = {{"power", 0}}});
  visit(1);
  EXPECT_EQ(button(), "Not enough power") << c.tree();
  tap("editBtn");
  const auto& first = static_cast<const team::PitchToken&>(*c.find("candidates/0"));
  EXPECT_TRUE(c.isVisible("candidates/0/suggestedBox")) << first.content().card.getName();
  EXPECT_FALSE(c.isVisible("automaticBtn"));
  EXPECT_EQ(c.text("formationName"), getFormationNameById(11));
  const auto editor = std::static_pointer_cast<lineup::LineUpCtrl>(scenes().getTopCtrl());
  editor->stateToSave().as<team::LineUpEditor>()->recommend();
  tap("switchInfoBtn");  // shows the power
  const double shown = getTotalPower(editor->stateToSave().as<team::LineUpEditor>()->team, "101");
  tap("saveBtn");
  EXPECT_EQ(c.toast(), "Saved") << c.tree();
  EXPECT_EQ(lastRequest("specific/saveTeam")["ptid"], 1);
  EXPECT_EQ(club.player["teams"], own);
  c.back();
  waitUntilIdle();
  c.seconds(1);
  EXPECT_EQ(button(), "Challenge") << "the screen requests the power again" << c.tree();
  server.received.clear();
  tap("tabs/1");
  tap("tabs/0");
  EXPECT_EQ(requestCount("specific/updateMatch"), 2);

  const double energy = club.info["sp"].num(), diamonds = club.info["d"].num();
  play(2, 0);
  const Value lineUps = lastRequest("specific/getTeam");
  EXPECT_EQ(lineUps["ptid"], 1);
  EXPECT_TRUE(c.has("rewardBox") || c.has("titleImg")) << c.tree();
  close();
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy - 10);
  EXPECT_EQ(club.info["sp"].num(), energy - 10);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds + 50);
  EXPECT_EQ(club.info["d"].num(), diamonds + 50);
  EXPECT_EQ(selected().id, "102") << "the next challenge is selected";
  EXPECT_TRUE(c.isVisible("tabs/0/finished"));
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 2");
  EXPECT_GT(shown, 3000);
}

TEST_F(EventsTest, FootballersInAnEventsLineUpStayLockedUntilItIsCleared) {
  const auto held = [this] {
    int all = 0;
    for (const Value& card : club.player["cards"].items()) {
      const auto lock = static_cast<uint64_t>(card["lock"].num());
      all += (lock & LockType::specialEventLocks[0].starter) != 0;
      EXPECT_EQ(CardModel::owned(card["pcid"]).record["lock"], card["lock"]);
    }
    return all;
  };
  visit(1);
  tap("editBtn");
  const auto editor = std::static_pointer_cast<lineup::LineUpCtrl>(scenes().getTopCtrl());
  editor->stateToSave().as<team::LineUpEditor>()->recommend();
  tap("saveBtn");
  EXPECT_EQ(held(), 11);
  tap("clearFormationBtn");
  tap("button2");
  EXPECT_EQ(lastRequest("specific/clearTeam")["ptid"], 1);
  EXPECT_EQ(held(), 0);
}

TEST_F(EventsTest, ClientAndServerAgreeOnTheTeamsReducedPowerInAnEvent) {
  save(1);
  save(5);
  const Value team = club.player["teams"]["teams"][0];
  for (const char* match : {"101", "103", "106", "501", "504"}) {
    const double shown = getTotalPower(team, match);
    EXPECT_LT(shown, getTotalPower(team));
    EXPECT_EQ(ask(server, "specific/updateMatch", {{"matchId", match}}).val["power"], shown) << match;
  }
}

TEST_F(EventsTest, TheButtonShowsWhyAChallengeIsLocked) {
  for (int event = 1; event <= 6; ++event) save(event);
  const double energy = PlayerInfoModel().getEnergy();
  visit(3);
  EXPECT_EQ(button(), "Not open yet");
  visit(2);
  EXPECT_EQ(button(), "Challenge") << c.tree();
  tap("tabs/1");
  EXPECT_EQ(button(), "Beat level 1 first");
  tap("tabs/0");
  club.info.set("sp", 9);
  PlayerInfoModel().setEnergy(9);
  c.back();
  visit(2);
  EXPECT_EQ(button(), "Not enough energy");
  PlayerInfoModel().setEnergy(10);  // exactly the required energy
  EXPECT_EQ(button(), "Challenge");
  PlayerInfoModel().setEnergy(9);
  club.info.set("sp", energy);  // it has recovered meanwhile
  c.back();
  visit(2);
  EXPECT_EQ(button(), "Challenge");
  today(club, "specialEvents")["2"].set("times", 0);
  visit(2);
  EXPECT_EQ(button(), "No attempts left");

  const double needed = Challenge{"201"}.row()["openAbility"].num();
  EXPECT_EQ(Challenge{"201"}.cannotPlayReason(needed - 1), "Not enough power")
      << "the power comes before the tries";
  today(club, "specialEvents")["2"].set("times", 1);
  visit(2);
  EXPECT_EQ(Challenge{"201"}.cannotPlayReason(needed), "") << "exactly the required power";
}

TEST_F(EventsTest, VipsCanSweepAChallengeAfterOneWinAndOthersAfterThree) {
  save(1);
  for (const auto& [vip, wins, question] :
       {std::tuple{8, 0, ""}, {8, 1, "VIP Rush"}, {0, 3, "Rush"}, {0, 2, ""}}) {
    remembered["list"].set("101", {{"initial", wins > 0 ? 1 : 0}, {"winTimes", wins}});
    club.info.set("vip", {{"lvl", vip}});
    club.modeState("today").clear();
    logInAgain();
    visit(1);
    tap("tabs/0");
    const int swept = requestCount("specific/sweep"), played = requestCount("specific/match");
    const double energy = club.info["sp"].num();
    if (*question) server.once("specific/sweep", {.fault = ConnectionFault::ReplyLost});
    planResult(club, 1, 0);
    tap("challengeBtn");
    if (!*question) {
      c.seconds(1);
      EXPECT_EQ(requestCount("specific/match"), played + 1);
      close();
      continue;
    }
    EXPECT_EQ(c.text("title"), question) << c.tree();
    tap("button2");
    tap("button1");  // sends the request again
    c.seconds(1);
    EXPECT_EQ(requestCount("specific/sweep"), swept + 2);
    EXPECT_EQ(club.info["sp"].num(), energy - 10);
    EXPECT_EQ(PlayerInfoModel().getEnergy(), energy - 10);
    close();
    EXPECT_EQ(selected().id, "101") << "the same challenge stays selected";
  }
}

TEST_F(EventsTest, ANewLineUpContainsTheBestSuitableFootballers) {
  visit(1);
  const auto currentPower = [&] {
    return ask(server, "specific/updateMatch", {{"matchId", "101"}}).val["power"].num();
  };
  const double power = currentPower();
  EXPECT_EQ(c.text("teamPower"), "Your team's power: " + Value(power).text()) << c.tree();
  save(1);
  EXPECT_GT(power, currentPower()) << "the everyday team must be weaker in this event";
  remembered["teams"].clear();
  tap("editBtn");
  const auto editor = std::static_pointer_cast<lineup::LineUpCtrl>(scenes().getTopCtrl());
  const Value team = editor->stateToSave().as<team::LineUpEditor>()->team, starters = team["init"];
  EXPECT_EQ(starters.size(), 11U);
  for (const auto& [place, starter] : starters.entries())
    for (const Value& card : club.player["cards"].items()) {
      if (std::ranges::count(starters.entriesView(), card["pcid"], &Value::Entry::value)) continue;
      const Value changed = team.clone();
      changed["init"].set(place, card["pcid"]);
      remembered["teams"].set("1", changed);
      EXPECT_LE(currentPower(), power) << card["cid"].text() << " at " << place.text();
    }
}

TEST_F(EventsTest, EveryRecordingShowsAWinByTheListedManager) {
  const Value records = ask(server, "specific/index").val["video"];
  int watched = 0;
  for (const char* match : {"101", "304", "605"})
    for (const Value& record : records[match]["latest"].items()) {
      const Value result = ask(server, "specific/video", {{"vid", record["vid"]}}).val["result"];
      EXPECT_GT(result["player"]["score"].num(), result["opponent"]["score"].num()) << record["vid"].text();
      ++watched;
    }
  EXPECT_GT(watched, 5);
}

TEST_F(EventsTest, FieldsMissingFromAReplyKeepTheirValues) {
  save(1);
  remembered["list"].set("101", {{"initial", 1}, {"winTimes", 1}});
  server.once("specific/updateMatch", {.val = {{"power", 99'999}}});
  visit(1);
  EXPECT_EQ(button(), "Challenge") << c.tree();
  server.once("specific/updateMatch", {.val = {{"power", 1}}, .delay = 1});
  c.tapNow("tabs/0");
  c.frames(3);
  EXPECT_EQ(button(), "Challenge") << "the power is unknown";
  c.seconds(1);
  EXPECT_EQ(button(), "Not enough power") << "each challenge has its own power";
  server.once("specific/updateMatch", {.val = "busy", .code = 9});
  tap("tabs/1");
  tap("button2");  // closes the error message
  EXPECT_EQ(button(), "Challenge") << "the power is unknown";

  server.once("specific/sweep", {.val = {{"list", {{"101", {{"winTimes", 2}}}}}}});
  launch(sweepChallenge(Challenge{"101"}));
  waitUntilIdle();
  EXPECT_EQ(Challenge{"101"}.wins(), 2);
  EXPECT_TRUE(Challenge{"101"}.isCleared()) << "the reply has only the wins";
}

TEST_F(EventsTest, WinningAChallengeAddsThePlayerToItsListOfWinners) {
  save(1);
  visit(1);
  tap("tabs/5");
  const Value hardest = Challenge{"106"}.records();
  tap("recordBtn");
  EXPECT_EQ(c.has("latest"), hardest["latest"].size() > 0);
  if (!c.has("latest")) EXPECT_EQ(c.toast(), "Nobody has beaten this level yet.");
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  tap("tabs/0");
  play(1, 0);
  close();
  tap("tabs/0");
  tap("recordBtn");
  EXPECT_EQ(c.text("latest/0/name"), "Harbour Town") << c.tree();
  EXPECT_EQ(c.text("weakest/0/name"), "Harbour Town");
  tap("latest/0/formationBtn");
  EXPECT_EQ(lastRequest("specific/viewTeam")["matchId"], "101");
  EXPECT_FALSE(c.has("btnAddFriend"));
}

TEST_F(EventsTest, RecordsShowNoWeakestWinnerIfTwoShareTheLowestPower) {
  const Value one = {{"name", "One"}}, other = {{"name", "Other"}};
  for (const Value& weakest : {Value::list({one}), Value::list({one, other})}) {
    server.on("specific/index", {.val = {{"video", Value::record({{"101", {{"minPower", weakest}}}})}}});
    open(SpecialEvents);
    open(Records, "101");
    EXPECT_EQ(c.has("weakest/0"), weakest.size() == 1) << c.tree();
  }
}

// The id in the line-up's record doesn't matter.
TEST_F(EventsTest, LineUpRequestsIncludeTheEventsId) {
  constexpr int event = 3;
  const Value team = club.player["teams"]["teams"][0].clone();
  team.set("tid", 0);
  server.on("specific/getTeam", {.val = {{"currTid", 0}, {"teams", Value::list({team})}}});
  for (const char* path : {"specific/saveTeam", "specific/clearTeam"})
    server.on(path, {.val = {{"lock", Value::record()}}});
  open(SpecialEvents);
  open(Challenges, event);
  tap("editBtn");
  const auto editor = std::static_pointer_cast<lineup::LineUpCtrl>(scenes().getTopCtrl());
  editor->stateToSave().as<team::LineUpEditor>()->recommend();
  tap("saveBtn");
  EXPECT_EQ(lastRequest("specific/saveTeam")["ptid"].num(), event);
  tap("clearFormationBtn");
  tap("button2");
  EXPECT_EQ(lastRequest("specific/clearTeam")["ptid"].num(), event);
}

TEST_F(EventsTest, AMatchAlsoGrantsRewardsFromOtherEvents) {
  save(1);
  visit(1);
  const double had = PlayerInfoModel().getMoney();
  server.once("match/match", {.val = {{"settlement", {{"exchangeReward", {{"m", 700}}}}}}});
  play(1, 0);
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 700);
}

}  // namespace
}  // namespace club::specialEvents
