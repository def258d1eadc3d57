#include <algorithm>

#include "core/Tables.h"
#include "features/honours/Honours.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"
#include "trial/Managers.h"

namespace club {
namespace {

using honours::Honour;
using honours::Honours;

struct HonoursTest : ClubTest {};

TEST_F(HonoursTest, CollectingAnHonourAddsATrophy) {
  open(HonourPalace);
  const Honour first = Honours::own().chains().front();
  ASSERT_EQ(first.state(), RewardStatus::Earned);
  EXPECT_EQ(c.text("honours/0/title"), first.row()["name"].text()) << c.tree();
  tap("Collection");
  EXPECT_TRUE(c.isVisible("honours/0/btnCollect"));
  while (c.isVisible("honours/0/btnCollect")) tap("honours/0/btnCollect");
  const std::vector<Honour> trophies = Honours::own().trophies();
  ASSERT_FALSE(trophies.empty());
  double points = 0;
  for (const Honour& trophy : trophies) points += trophy.row()["honorPoint"].num();
  EXPECT_EQ(Honours::own().data["point"], points);

  const Value money = PlayerInfoModel().getMoney();
  for (const auto& reward : Honours::own().rewards())
    if (reward.state == honours::LevelReward::Claimable) {
      tap("rewards/0/btnClaim");
      c.back();
      waitUntilIdle();
    }
  EXPECT_GT(requestCount("honor/receiveReward"), 0);
  EXPECT_FALSE(c.isVisible("rewards/0/btnClaim")) << "the reward is collected";
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());

  tap("btnTrophies");
  EXPECT_EQ(c.text("trophies/0/title"), trophies.front().row()["name"].text());
  tap("trophies/0");  // opens the details only
  EXPECT_EQ(requestCount("honor/useHonor"), 0);
  tap("closeBtn");
  tap("btnEffort");
  EXPECT_EQ(c.text("ownName"), PlayerInfoModel().data["name"].text());
}

TEST_F(HonoursTest, APlayerWithoutARankIsShownAsNotRanked) {
  for (const auto& [rank, told] : {std::pair{-1, "Not ranked"}, {7, "7"}}) {
    server.on("honor/info", {.val = {{"selfRank", rank}}});
    open(HonourPalace);
    EXPECT_EQ(c.text("place"), told) << c.tree();
    server.on("honor/rankTop", {.val = {{"selfRank", rank}}});
    tap("btnEffort");
    EXPECT_EQ(c.text("EffortBoard/rank"), told) << c.tree();
  }
}

TEST_F(HonoursTest, TheTopAchievementLevelShowsNoFurtherTarget) {
  const size_t last = tables()["HonorLevel"].size();
  for (const auto& [level, needsMore] : {std::pair{last - 1, true}, {last, false}}) {
    server.on("honor/info", {.val = {{"level", level}}});
    open(HonourPalace);
    EXPECT_EQ(c.text("effort").find('/') != std::string::npos, needsMore) << c.text("effort");
  }
}

TEST_F(HonoursTest, ATrophyCannotBeDisplayedTwice) {
  open(HonourPalace);
  tap("honours/0/btnCollect");
  const Value id = Honours::own().trophies().front().id();
  open(TrophyRoom, 2);
  tap("trophies/0");
  tap("button2");
  EXPECT_EQ(lastRequest("honor/useHonor")["pos"], 2);
  EXPECT_TRUE(honours::isTrophyOnDisplay(id));
  EXPECT_TRUE(c.isVisible("trophies/0/displayed"));
  tap("trophies/0");
  EXPECT_EQ(c.toast(), "This trophy is already on display.");
  EXPECT_EQ(requestCount("honor/useHonor"), 1);
  EXPECT_EQ(profileOf(club)["player"]["honor"]["2"].text(), id.text());
}

TEST_F(HonoursTest, EachHonourChainShowsItsNextStep) {
  const auto step = [](int id, int state) -> Value { return {{"ID", id}, {"state", state}, {"value", 1}}; };
  const Honours honours{
      {{"list",
        {{"Main", {{"1", {{"101", step(101, 1)}}}, {"2", {{"201", step(201, -1)}, {"202", step(202, 0)}}}}},
         {"Guild", {{"12", {{"1203", step(1203, 1)}}}}}}}}};
  std::vector<std::string> shown;
  for (const char* tag : {"Main", "Guild"})
    for (const Honour& honour : honours.chains(tag)) shown.push_back(honour.id().text());
  EXPECT_THAT(shown, testing::ElementsAre("202", "102", "1101", "1201"));
  EXPECT_EQ(honours.trophies().size(), 2U);
  EXPECT_EQ(honours.chains().size(), tables()["HonorBase"].size());
}

TEST_F(HonoursTest, TheLatestTrophyIsListedFirst) {
  const auto collected = [](int id, int at) -> Value {
    return Value::record(
        {{std::to_string(id), {{"ID", id}, {"state", RewardStatus::Received}, {"r_t", at}}}});
  };
  server.on("honor/info",
            {.val = {{"list", {{"League", {{"3", collected(301, 1000)}, {"4", collected(401, 2000)}}}}}}});
  open(HonourPalace);
  tap("btnTrophies");
  EXPECT_EQ(c.text("trophies/0/title"), tables()["Honor"]["401"]["name"].text()) << c.tree();
}

TEST_F(HonoursTest, AnHonourChainStaysInProgressUntilItsLastRewardIsCollected) {
  const auto collected = [](int id) -> Value {
    return Value::record({{std::to_string(id), {{"ID", id}, {"state", RewardStatus::Received}}}});
  };
  server.on("honor/info", {.val = {{"list", {{"League", {{"3", collected(307)}, {"4", collected(405)}}}}}}});
  open(HonourPalace);
  tap("League");
  EXPECT_EQ(c.text("honours/2/title"), tables()["Honor"]["307"]["name"].text()) << c.tree();
  EXPECT_EQ(c.text("honours/2/state"), "Received");
  EXPECT_EQ(c.text("honours/3/state"), "In progress");
}

TEST_F(HonoursTest, CollectedRewardsAreListedLast) {
  const int first = Honours{Value::record()}.rewards().front().level;
  const auto rewards = Honours{{{"reward", {{std::to_string(first), {{"state", 1}}}}}}}.rewards();
  EXPECT_EQ(rewards.back().level, first);
  EXPECT_LT(rewards[0].level, rewards[1].level);
}

// Some servers send a list instead of a record with numbers as keys.
TEST_F(HonoursTest, HonourChainsSentAsAListInsteadOfARecordAreAccepted) {
  const std::string chain = "2";
  const Value tag = tables()["HonorBase"][chain]["tag"];
  const Value step = {{"ID", std::stoi(chain) * 100 + 1}, {"state", RewardStatus::Earned}};
  for (const Value& steps : {Value::list(), Value::list({step})}) {
    const Honours all{{{"list", {{tag.text(), {{chain, steps}}}}}}};
    const std::vector<Honour> shown = all.chains(tag.text());
    EXPECT_EQ(std::ranges::count(shown, RewardStatus::Earned, &Honour::state),
              static_cast<int>(steps.size()));
    EXPECT_EQ(all.steps().size(), steps.size());
  }
}

}  // namespace
}  // namespace club
