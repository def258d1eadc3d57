// Loading the account from the server, and changes to it by replies and rewards.
#include <gmock/gmock.h>

#include <optional>

#include "core/Tables.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/account/Stock.h"
#include "game/card/CardCare.h"
#include "game/card/CardLocks.h"
#include "game/card/CardStrength.h"
#include "game/pay/Currency.h"
#include "game/team/PlayerTeamsModel.h"
#include "libs/Json.h"
#include "rules/TableConstants.h"
#include "support/Account.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/Request.h"
#include "trial/DataFuzzer.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

using testing::ElementsAre;

struct Account : testing::Test {
  GameServer server;
  Player c{server.options()};
  TrialClub club;
  std::vector<std::string> told;

  template <class... A>
  void hear(const Event<A...>& event) {
    events().addEvent(event, [this, &event](const A&... arguments) {
      std::string line(event.name);
      for (const Value& argument : {Value(arguments)..., Value()})
        if (!argument.isAbsent()) line += ' ' + argument.text();
      told.push_back(line);
    });
  }
};

TEST_F(Account, IsLoadedAtEveryLogin) {
  club.serve(server);
  const auto login = [this] {
    launch([]() -> Task<> {
      co_await Request("device");
      co_await Request("player");
    });
    c.seconds(0.5);
  };
  login();
  EXPECT_EQ(PlayerInfoModel().getName(), "Harbour Town");
  EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), club.player["cards"].size());
  EXPECT_EQ(ItemsMapModel.getNum(CommonConstants::SweepItemId), 15);
  EXPECT_EQ(PlayerPiecesMapModel.getNum(generalPiece), 60);
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeam()["init"].size(), 11);

  club.info.set("name", "Harbour City");
  login();
  EXPECT_EQ(PlayerInfoModel().getName(), "Harbour City");
}

// Damages the reply in many ways. The rest must still work, and nothing may throw.
TEST_F(Account, StaysUsableAfterADamagedReply) {
  DataFuzzer fuzzer(300);
  const Value whole = club.reply();
  for (int i = 0; i < 200; ++i) {
    applyAccount(fuzzer.fuzzed(whole));
    const PlayerCardsMapModel cards;
    for (const Value& pcid : cards.getCardList()) {
      const CardModel card = CardModel::owned(pcid);
      ASSERT_GE(getPower(card) + getValue(card), 0);
      getLockState(card);
      hasSign(card);
      getWearableEquipment(card);
    }
    cards.addCardData(whole["cards"][0].clone());
    ItemsMapModel.setNum(1, 5);
    ASSERT_EQ(ItemsMapModel.getNum("1"), 5);
    ASSERT_TRUE(cards.ownsCard(whole["cards"][0]["cid"]));
  }
}

TEST(Records, ConvertingARecordToAListSkipsInvalidEntries) {
  const Value ann = {{"pid", 1}}, ben = {{"pid", 2}}, whole = Value::list({ann, ben});
  EXPECT_TRUE(toList(whole).isSameObject(whole));
  for (const Value& damaged :
       {Value::list({ann, {}, "x", ben, whole}), Value({{"1", ann}, {"2", 5}, {"3", ben}})})
    EXPECT_EQ(toList(damaged), whole) << toJson(damaged);
  EXPECT_EQ(toList("x"), Value::list());
}

TEST_F(Account, UpdatingACardDoesNotAddASecondCopy) {
  applyAccount(club.reply());
  const PlayerCardsMapModel cards;
  const Value copy = club.card("Aberwenlli5", {.lvl = 20, .upgrade = 2}), other = club.card("Aberwenlli5");
  hear(PlayerCardsMapModel_AddCardData);
  hear(PlayerCardsMapModel_ResetCardModel);
  hear(PlayerCardsMapModel_RemoveCardData);
  cards.updateFromReward({{"card", Value::list({copy, {{"lvl", 3}}, "x", other, copy})}});
  const Value shown = cards.getCardData(copy["pcid"].text());
  EXPECT_EQ(cards.getSameCardNum("Aberwenlli5"), 2) << "a repeated record must not count as another card";
  EXPECT_EQ(cards.getPcidByCid("Aberwenlli5"), copy["pcid"]);

  const Value grown = copy.clone();
  grown.set("medals", Value::record({{"1", {{"pmid", 5}}}}));
  grown.set("lvl", 21);
  cards.resetCardData(grown);
  EXPECT_EQ(shown["lvl"], 21);
  EXPECT_EQ(shown["medals"], Value::list({{{"pmid", 5}}}))
      << "badges may also arrive as a record with slot numbers";
  cards.resetCardData(shown);
  EXPECT_EQ(shown["lvl"], 21) << "passing the stored record itself must change nothing";

  cards.removeCardData(Value::list({copy["pcid"], 5, other["pcid"].text()}));
  EXPECT_FALSE(cards.ownsCard("Aberwenlli5"));
  const std::string id = copy["pcid"].text();
  EXPECT_THAT(told,
              ElementsAre("PlayerCardsMapModel_AddCardData " + id,
                          "PlayerCardsMapModel_AddCardData " + other["pcid"].text(),
                          "PlayerCardsMapModel_AddCardData " + id, "PlayerCardsMapModel_ResetCardModel " + id,
                          "PlayerCardsMapModel_ResetCardModel " + id, "PlayerCardsMapModel_RemoveCardData "));
}

TEST_F(Account, NotifiesListenersOfEachItemAdded) {
  applyAccount(club.reply());
  hear(ItemsMapModel.changed);
  hear(PlayerMedalsMapModel.changed);
  events().addEvent(ItemsMapModel.changed, [] { throw std::runtime_error("a broken listener"); });
  const Value contents = {
      {"item", Value::list({{{"id", 2}, {"num", 7}, {"add", 2}}, {{"num", 3}}, {{"id", "3"}, {"num", "x"}}})},
      {"redPacket", makeItemList("5001", 0)},
      {"medal", {{"9", {{"pmid", 9}, {"medalId", 1001}}}}}};
  ItemsMapModel.updateFromReward(contents);
  RedPacketMapModel.updateFromReward(contents);
  PlayerMedalsMapModel.updateFromReward(contents);
  EXPECT_THAT(told, ElementsAre("ItemsMapModel_ResetItemNum 2 7", "ItemsMapModel_ResetItemNum 5001 0",
                                "MedalsMapModel_Touched"));
  EXPECT_EQ(ItemsMapModel.getNum(2), 7);
  EXPECT_FALSE(RedPacketMapModel.getMap().has("5001"));
  EXPECT_EQ(PlayerMedalsMapModel.getData(9)["medalId"], 1001);
  EXPECT_FALSE(c.errors().empty());
}

TEST_F(Account, RewardsAddCurrencyButReplaceTheExperienceTotal) {
  applyAccount(club.reply());
  const PlayerInfoModel me;
  me.data.set("sp", 10);
  me.data.set("d", 100);
  hear(ConsumeDiamond);
  hear(PlayerInfo);
  hear(LevelChange);
  me.updateFromReward(
      {{"d", 50}, {"m", -9}, {"sp", 5}, {"exp", {{"exp", 33}, {"sp", 30}, {"lvl", me.getLevel()}}}});
  EXPECT_EQ(me.getDiamond(), 150);
  EXPECT_EQ(me.getMoney(), 5'000'000);
  EXPECT_EQ(me.getEnergy(), 35);
  EXPECT_EQ(me.getExp(), 33);
  EXPECT_THAT(told, ElementsAre("ConsumeDiamond -50", "PlayerInfo", "LevelChange", "PlayerInfo"));
  me.updateFromReward({{"exp", 500}, {"d", "x"}});
  EXPECT_EQ(me.getExp(), 33) << "a plain number is only a preview";
  EXPECT_EQ(me.getDiamond(), 150);
}

TEST_F(Account, LevelsGainedWhileNoticesArePausedAreAnnouncedTogether) {
  applyAccount(TrialClub(9).reply());
  const PlayerInfoModel me;
  std::vector<std::pair<int, int>> rises;
  events().addEvent(UserLevelUp, [&](const LevelUpNotice& up) { rises.emplace_back(up.befLvl, up.aftLvl); });
  hear(VIPLevelUp);
  std::optional<LevelNoticePause> popup(std::in_place),
      settlement(std::in_place, LevelNoticePause::PausedNotices::LevelUp);
  me.updateFromReward({{"exp", {{"lvl", 10}}}, {"vip", {{"lvl", 2}}}});
  me.updateFromReward({{"exp", {{"lvl", 12}}}});
  EXPECT_FALSE(popup->release());
  EXPECT_THAT(told, ElementsAre("VIPLevelUp 2"));
  EXPECT_TRUE(rises.empty());
  EXPECT_TRUE(settlement->release());
  EXPECT_THAT(rises, ElementsAre(std::pair(9, 12)));

  popup.emplace();
  me.updateFromReward({{"exp", {{"lvl", 13}}}});
  popup.reset();  // closed with its screen
  c.frames(2);
  EXPECT_EQ(rises.back(), std::pair(12, 13));
}

TEST_F(Account, ANewLevelBringsEnergyAndCardSlots) {
  applyAccount(TrialClub(9).reply());
  const PlayerInfoModel me;
  std::vector<double> energy;
  events().addEvent(UserLevelUp, [&](const LevelUpNotice& up) { energy = {up.befSp, up.aftSp}; });
  me.updateFromReward({{"exp", {{"lvl", 10}, {"sp", 60}, {"addSp", 20}}}});
  EXPECT_THAT(energy, ElementsAre(40, 60));
  EXPECT_EQ(me.getLevelUpExp(), tables()["PlayerLevel"]["11"]["playerExp"].num());
  EXPECT_EQ(me.getCardNumberLimit(), tables()["PlayerLevel"]["10"]["cardNumber"].num());
  const int top = static_cast<int>(tables()["PlayerLevel"].size());
  me.setLevel(top);
  EXPECT_EQ(me.getLevelUpExp(), tables().row("PlayerLevel", top)["playerExp"].num());

  hear(PlayerCapacity_Change);
  PlayerGenericModel().updateFromReward({{"bagLimit", 10}});
  PlayerGenericModel().updateFromReward({{"bagLimit", "5"}});
  EXPECT_THAT(told, ElementsAre("PlayerCapacity_Change 10", "PlayerCapacity_Change 15"));
}

TEST_F(Account, PaymentsEarnHonourDiamondsOnlyAtVipLevel14OrHigher) {
  applyAccount(club.reply());
  const PlayerInfoModel me;
  me.data.set("vip", {});
  me.setVipLevel(13);
  me.setVipSpending(500);
  me.setVipSpending(900);
  EXPECT_EQ(balanceOf("h"), 0);
  me.data.set("vip", {});
  hear(PayAddDiamond);
  hear(VIPLevelUpInVIPPage);
  me.setVipLevel(14);
  me.setVipSpending(1000);
  me.setVipLevel(14);
  me.setVipSpending(1025);
  EXPECT_EQ(balanceOf("h"), 2);
  EXPECT_THAT(told, ElementsAre("VIPLevelUpInVIPPage 14", "PayAddDiamond", "PayAddDiamond 25"));
}

TEST_F(Account, APlayerWithAFullSquadIsOfferedMoreSlots) {
  c.host().texts.setTable(english());
  server.once("any", {.text = R"({"e":{"cardFull":1}})"});
  const auto ask = [&] {
    launch([]() -> Task<> { co_await Request("any").asQuery(); });
    c.frames(5);
  };
  ask();
  EXPECT_EQ(c.text("content"), "Your squad is full. Buy more player slots?");
  c.tap("button2");
  EXPECT_EQ(c.text("content"), "This feature isn't available yet.");
  server.once("any", {.text = R"({"e":{"cardFull":2}})"});
  ask();
  EXPECT_EQ(c.toast(), "Your squad is full. Sell some players first.");
}

}  // namespace
}  // namespace club
