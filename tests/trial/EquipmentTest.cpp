// Stickers and badges are put on cards and removed.
#include <gtest/gtest.h>

#include <map>
#include <utility>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "support/PlannedUpgrade.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

constexpr const char *ofTheWeek = "83", *ofHonour = "73", *tinCompass = "1001";

struct TrialEquipment : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{20};
  const Value card = club.card("Acudim4", {.lvl = 40, .upgrade = 4}), pcid = card["pcid"];

  TrialEquipment() { club.serve(server); }
  Value given(const char* kind, const char* id) {
    return club.give(Value::record({{kind, Value::list({{{"id", id}}})}}))[kind][0];
  }
  std::string put(const char* path, const Value& body = Value::record()) {
    return ask(server, path, Value::joinDisjointRecords(body, {{"pcid", pcid}})).refusal;
  }
  std::string wear(const Value& medal) {
    return put("medal/equip", {{"pmid", medal["pmid"]},
                               {"position", tables()["Medal"][medal["medalId"].text()]["medalType"]}});
  }
  Value skill(size_t index) { return card["skills"][index]; }
};

TEST_F(TrialEquipment, UnequippingAnItemNeverOverwritesAnotherItem) {
  const size_t stickers = club.player["paster"].size(), medals = club.player["medal"].size();
  const Value sticker = given("paster", ofTheWeek)["ptid"], medal = given("medal", tinCompass);
  EXPECT_EQ(put("paster/equip", {{"ptid", sticker}}), "");
  EXPECT_EQ(wear(medal), "");
  EXPECT_NE(given("paster", ofTheWeek)["ptid"], sticker);
  EXPECT_NE(given("medal", tinCompass)["pmid"], medal["pmid"]);
  EXPECT_EQ(put("paster/unEquip", {{"ptid", sticker}}), "");
  EXPECT_EQ(put("medal/unload"), "");
  EXPECT_EQ(club.player["paster"].size(), stickers + 2);
  EXPECT_EQ(club.player["medal"].size(), medals + 2);
}

// Old clubs have no counter for new ids.
TEST_F(TrialEquipment, NewItemsNeverReuseTheIdOfAnEquippedItem) {
  const Value sticker = given("paster", ofTheWeek)["ptid"];
  ASSERT_EQ(put("paster/equip", {{"ptid", sticker}}), "");
  club.modeState("ids").take("ptid");
  EXPECT_EQ(given("paster", ofTheWeek)["ptid"], sticker.num() + 1);
}

TEST_F(TrialEquipment, EquippedItemsRaiseSkillsUntilTheyAreRemoved) {
  const Value honour = given("paster", ofHonour), week = given("paster", ofTheWeek),
              medal = given("medal", tinCompass);
  const double levels = honour["skillLv"].num();
  medal.set("skill", Value::record({{skill(0)["sid"], 2}}));
  club.player["medal"].set(medal["pmid"].text(), medal);
  ASSERT_EQ(put("paster/equip", {{"ptid", honour["ptid"]}}), "");
  ASSERT_EQ(put("paster/equip", {{"ptid", week["ptid"]}}), "");
  ASSERT_EQ(wear(medal), "");
  for (const Value& each : card["skills"].items()) EXPECT_EQ(each["plvl"], levels) << each["sid"].text();
  EXPECT_EQ(skill(0)["mlvl"], 2);
  EXPECT_EQ(skill(1)["mlvl"], 0);
  ASSERT_EQ(put("paster/unEquip", {{"ptid", honour["ptid"]}}), "");
  for (const Value& each : card["skills"].items()) EXPECT_EQ(each["plvl"], 0) << each["sid"].text();
  ASSERT_EQ(put("medal/unload"), "");
  EXPECT_EQ(skill(0)["mlvl"], 0);
}

TEST_F(TrialEquipment, UpgradingACardRaisesTheLevelCapOfStickerSkills) {
  const Value young = club.card("Acudim4", {.lvl = 10});
  ASSERT_EQ(
      ask(server, "paster/equip", {{"pcid", young["pcid"]}, {"ptid", given("paster", ofTheWeek)["ptid"]}})
          .refusal,
      "");
  const auto limit = [&] { return young["skills"][young["skills"].size() - 1]["skillMaxLvl"].num(); };
  EXPECT_EQ(limit(), 1);
  for (const Value& slot : young["equips"].items()) slot.set("isEquip", true);
  ASSERT_EQ(ask(server, "card/upgrade", {{"pcid", young["pcid"]}}).refusal, "");
  EXPECT_EQ(limit(), tables()["Upgrade"]["1"]["skillMaxLvl"].num());
}

TEST_F(TrialEquipment, AStickerKeepsItsPaidSkillLevelsWhenEquippedAgain) {
  club.give({{"item", makeItemList(CommonConstants::SkillItemId, 3)}});
  const Value sticker = {{"ptid", given("paster", ofTheWeek)["ptid"]}};
  ASSERT_EQ(put("paster/equip", sticker), "");
  const size_t last = card["skills"].size() - 1;
  const double level = skill(last)["lvl"].num();
  for (int ticket = 0; ticket < 3; ++ticket)
    ASSERT_EQ(put("card/skillLvlUp", {{"slot", last}, {"costType", "item"}}), "");
  ASSERT_EQ(put("paster/unEquip", sticker), "");
  ASSERT_EQ(put("paster/equip", sticker), "");
  EXPECT_EQ(skill(last)["lvl"], level + 3);
}

TEST_F(TrialEquipment, ACardAtItsBadgeLimitCanReplaceABadgeButNotAddOne) {
  const Value first = given("medal", "1001"), second = given("medal", "1002"), third = given("medal", "1003"),
              like = given("medal", "1001");
  EXPECT_EQ(wear(first), "");
  EXPECT_EQ(wear(second), "");
  const Value before = club.player.clone();
  EXPECT_EQ(wear(third), "This player can't wear any more badges.");
  EXPECT_EQ(club.player, before);
  EXPECT_EQ(wear(like), "");
  EXPECT_EQ(card["medals"].size(), 2);
  EXPECT_TRUE(club.player["medal"].has(first["pmid"].text()));
}

TEST_F(TrialEquipment, UpgradingABadgeKeepsItsBlessing) {
  const Value medal = club.player["medal"][given("medal", "4101")["pmid"].text()];
  medal.set("bless", {{"M09", 1}});
  medal.set("skill", {{"G03", 2}});
  club.give({{"sd", 100'000}, {"bs", 100'000}});
  planMedalUpgrade(club, medal, true);
  ASSERT_EQ(ask(server, "medal/upgrade", {{"pmid", medal["pmid"]}}).refusal, "");
  EXPECT_EQ(medal["medalId"].text(), "5101");
  ASSERT_EQ(ask(server, "medal/upgradeBless", {{"pmid", medal["pmid"]}}).refusal, "");
  EXPECT_EQ(medal["bless"], Value({{"M09", 2}}));
  EXPECT_EQ(medal["skill"], Value({{"G03", 3}}));
}

TEST_F(TrialEquipment, ANewBlessingAlwaysDiffersFromThePreviousOne) {
  const Value medal = club.player["medal"][given("medal", "4101")["pmid"].text()];
  club.info.set("bs", 25 * 30);
  for (int paid = 0; paid < 25; ++paid) {
    const Value before = medal["bless"];
    ASSERT_EQ(ask(server, "medal/changeBless", {{"pmid", medal["pmid"]}}).refusal, "");
    EXPECT_NE(medal["bless"], before);
  }
  EXPECT_EQ(club.info["bs"], 0);
}

TEST_F(TrialEquipment, StartersAndCardsWithItemsCannotBeSold) {
  const double money = club.info["m"].num();
  const auto sell = [&] { return ask(server, "card/sell", {{"pcids", Value::list({pcid})}}).refusal; };
  ASSERT_EQ(wear(given("medal", tinCompass)), "");
  EXPECT_EQ(sell(), "This player is wearing badges or stickers. Take them off first.");
  ASSERT_EQ(put("medal/unload"), "");
  card.set("lock", LockType::arenaLocks[1].starter);
  EXPECT_EQ(sell(), "Unlock this player or take him out of the line-up first.");
  EXPECT_EQ(club.info["m"], money);
  card.set("lock", LockType::arenaLocks[1].bench | LockType::specialEventLocks[2].bench);
  EXPECT_EQ(sell(), "");
  EXPECT_GT(club.info["m"].num(), money);
}

// Otherwise, players would use a cheap badge when they know that the next upgrade fails.
TEST_F(TrialEquipment, NobodyCanPredictWhichBadgeUpgradesFail) {
  const Value medal = club.player["medal"][given("medal", "1001")["pmid"].text()];
  const double price = tables()["Medal"]["1001"]["medalAdvancedConsume"]["1"].num();
  constexpr int tries = 200;
  club.info.set("sd", tries * price);
  std::map<int, int> gaps;  // tries between two failures
  int failures = 0, lastFailure = 0;
  for (int time = 1; time <= tries; ++time) {
    medal.set("medalId", "1001");
    medal.set("broken", 0);
    EXPECT_EQ(ask(server, "medal/upgrade", {{"pmid", medal["pmid"]}}).refusal, "");
    if (medal["broken"] != 1) continue;
    ++gaps[time - std::exchange(lastFailure, time)];
    ++failures;
  }
  EXPECT_EQ(club.info["sd"], 0) << "failures cost the same";
  EXPECT_NEAR(failures, tries / 5, 20);
  EXPECT_GT(gaps.size(), 6u);
  EXPECT_GT(gaps[1], 0);
}

}  // namespace
}  // namespace club
