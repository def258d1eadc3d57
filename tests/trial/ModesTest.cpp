// Rules that apply to several modes
#include <functional>
#include <set>
#include <string>

#include "core/Tables.h"
#include "libs/Json.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"
#include "trial/Today.h"
#include "trial/guild/Guilds.h"
#include "trial/story/Story.h"

namespace club {
namespace {

using TrialModes = ModeTest;

TEST_F(TrialModes, ClubNamesAreUnique) {
  std::set<std::string> names{club.info["name"].text()};
  for (int index = 1; index <= managerCount; ++index)
    for (int peer = 0; peer <= peersPerManager; ++peer) {
      const std::string name = clubOf(managerPid(index, peer)).info["name"].text();
      EXPECT_TRUE(names.insert(name).second) << name;
    }
}

TEST_F(TrialModes, AwayMatchesTakePlaceAtTheOpponentsStadium) {
  for (const char* stage : {"Q105", "Q106"}) {
    const Value match = ask(server, "quest/accept", {{"qid", stage}}).val, about = match["baseInfo"];
    const std::string host = match["opponent"]["teamName"].text() + " Stadium";
    EXPECT_EQ(about["stadiumName"].text(), about["home"] == 0 ? host : "") << stage;
  }
}

TEST_F(TrialModes, TwoDefeatsInARowBringDifferentAdvice) {
  EXPECT_FALSE(play(2, 0).has("loseGuide"));
  const Value first = play(0, 2)["loseGuide"], second = play(0, 2)["loseGuide"];
  ASSERT_EQ(first.size(), 2);
  for (const Value& advice : first.items())
    for (const Value& later : second.items()) EXPECT_NE(advice, later);
}

TEST_F(TrialModes, AdviceNeverSuggestsAnsweringLettersWhenThereAreNone) {
  reach(club, "Q101");
  for (size_t defeat = 0; defeat < tables()["LoseGuide"].size(); ++defeat)
    for (const Value& advice : play(0, 2)["loseGuide"].items())
      EXPECT_NE(tables()["LoseGuide"][advice]["jump"], "PlayerLetter");
}

TEST_F(TrialModes, RedDotsAppearForFreeDrawsFriendRequestsAndNewDuelResults) {
  const auto mark = [&](const char* counter) { return ask(server, "mail/").pushed[counter].num(); };
  EXPECT_EQ(mark("freeGacha"), 1);
  EXPECT_EQ(ask(server, "store/one", {{"id", "A1"}}).refusal, "");
  EXPECT_EQ(mark("freeGacha"), 0);
  const Value friends = club.modeState("friends");
  for (const char* waiting : {"requests", "gifts", "records"}) friends[waiting].clear();
  friends.set("news", 0);
  EXPECT_EQ(mark("friend"), 0);
  friends["requests"].set(managerPid(9), club.now());
  EXPECT_EQ(mark("friend"), 1);
  const double before = mark("peak");
  club.modeState("peak")["past"].push({{"isNewRecord", true}});
  EXPECT_EQ(mark("peak"), before + 1);
}

// The result counts, but a win without energy gives no items.
TEST_F(TrialModes, AWinGivesNoItemsIfTheEnergyWasSpentDuringTheMatch) {
  joinGuild(club, 4);
  ask(server, "specific/saveTeam",
      Value::joinDisjointRecords(club.player["teams"]["teams"][0], {{"ptid", 1}}));
  const Value stage = ask(server, "guild/challengeInfo").val["list"][0]["qid"],
              tries = today(club, "guildChallenge"), story = club.player["quest"]["list"]["Q101"];
  const auto energyGoes = [&] { club.info.set("sp", 1); };
  const struct {
    const char* path;
    Value body;
    std::function<void()> meanwhile;
  } cases[] = {{"quest/accept", {{"qid", "Q101"}}, energyGoes},
               {"quest/accept", {{"qid", "Q101"}}, [&] { story.set("remainCnt", 0); }},
               {"guild/challengeStart", {{"qid", stage}, {"diff", 1}}, energyGoes},
               {"guild/challengeStart", {{"qid", stage}, {"diff", 1}}, [&] { tries.set(stage, 9); }},
               {"specific/match", {{"matchId", "101"}}, energyGoes}};
  const auto goods = [&] {
    std::string all;
    for (const char* kind : {"item", "equips", "equipPieces"}) all += toJson(club.player[kind]);
    return all + club.info["d"].text() + ' ' + club.info["m"].text();
  };
  for (const auto& [path, body, meanwhile] : cases)
    for (const bool isPaid : {true, false}) {
      club.info.set("sp", 100);
      EXPECT_EQ(ask(server, path, body).refusal, "") << path;
      if (!isPaid) meanwhile();
      const std::string had = goods();
      planResult(club, 2, 0);
      const RequestResult end = ask(server, "match/match");
      EXPECT_EQ(end.refusal, "") << path;
      EXPECT_EQ(end.val["statistics"]["player"]["score"].num(), 2) << path;
      EXPECT_EQ(goods() != had, isPaid) << path;
      EXPECT_GE(club.info["sp"].num(), 0);
      tries.clear();
      story.set("remainCnt", 20);
    }
}

}  // namespace
}  // namespace club
