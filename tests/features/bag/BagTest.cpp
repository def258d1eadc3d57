#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardModel.h"
#include "game/items/GameItem.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/ClubTest.h"
#include "tessel/control/ScrollList.h"
#include "trial/guild/Guilds.h"
#include "trial/story/Story.h"

namespace club::bag {
namespace {

struct BagTest : ClubTest {
  void openBag(const char* tab = "equip") {
    open(Bag);
    if (tab != std::string("equip")) tap(tab);
  }
  void put(const char* stock, const Value& record) {
    club.player[stock].push(record);
    logInAgain();
  }
  std::string nameAt(int index) { return c.text("goods/" + std::to_string(index) + "/name"); }
  int placeOf(const std::string& name) {
    for (int index = 0; index < 30; ++index)
      if (nameAt(index) == name) return index;
    return -1;
  }
  void look(const std::string& kind, const Value& id) {
    tap("goods/" + std::to_string(placeOf(GameItem::owned(kind, id).getName())) + "/btnClick");
  }
  template <class F>
  static std::string firstIdWhere(const char* table, F suits) {
    for (const auto& [id, row] : tables()[table].entries())
      if (suits(row)) return id.text();
    return {};
  }
  static Value equipment(int id) { return tables()["Equipment"][std::to_string(id)]; }
};

// ---- Sorting and filters ----

TEST_F(BagTest, TappingTheSelectedSortButtonReversesTheOrder) {
  club.player.set("equips", Value::list({{{"eid", 1101}, {"num", 1}},
                                         {{"eid", 2101}, {"num", 1}},
                                         {{"eid", 3101}, {"num", 12345}},
                                         {{"eid", 4101}, {"num", 0}}}));
  logInAgain();
  openBag();
  const auto first = [&] { return nameAt(0); };
  const std::string low = equipment(1101)["name"].text(), high = equipment(3101)["name"].text();
  ASSERT_LT(equipment(1101)["quality"].num(), equipment(3101)["quality"].num());
  EXPECT_EQ(first(), low);
  EXPECT_EQ(c.text("goods/2/count"), "x12345");
  for (const auto& [button, expected] :
       {std::pair{"quality", high}, {"quality", low}, {"kind", high}, {"quality", low}, {"quality", high}}) {
    tap(button);
    EXPECT_EQ(first(), expected) << button;
  }
}

TEST_F(BagTest, TheFilterIsRestoredWhenThePlayerReturns) {
  openBag();
  const auto onlyFood = [&] {
    for (const auto& row : c.find("goods")->children())
      if (row->isVisible() && row->find("name")) {
        const std::string name = static_cast<Text&>(*row->find("name")).text();
        for (const auto& [id, each] : tables()["Equipment"].entries())
          if (each["name"] == name && each["type"].num() != 2) return false;
      }
    return true;
  };
  ASSERT_FALSE(onlyFood());
  tap("btnFilter");
  tap("kindButtonArea/1");
  tap("btnConfirm");
  EXPECT_TRUE(onlyFood()) << c.tree();
  EXPECT_EQ(c.text("txtFilter"), trans("pos_be_selected_title"));
  open(Bag);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(onlyFood());
  tap("btnFilter");
  EXPECT_TRUE(c.isVisible("kindButtonArea/1/selected"));
  tap("btnReset");
  EXPECT_FALSE(c.isVisible("kindButtonArea/1/selected"));
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(onlyFood());
}

TEST_F(BagTest, ReturningToTheBagScrollsToTheLastSelectedItem) {
  const Value equips = Value::list();
  for (const auto& [id, row] : tables()["Equipment"].entries())
    if (equips.size() < 60) equips.push({{"eid", id}, {"num", 1}});
  club.player.set("equips", equips);
  logInAgain();
  openBag();
  ASSERT_THROW(c.find("goods/59"), std::runtime_error);
  static_cast<ScrollList&>(*c.find("goods")).scrollToCellImmediate(59);
  tap("goods/59/btnClick");
  open(OwnedCards);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_NO_THROW(c.find("goods/59"));
}

TEST_F(BagTest, OpeningTheItemsTabRemovesItsRedDot) {
  open(Capacity);  // its reply says that the club has new items
  openBag();
  ASSERT_TRUE(c.isVisible("itemRedPoint"));
  for (const char* tab : {"item", "equip", "item"}) tap(tab);
  EXPECT_FALSE(c.isVisible("itemRedPoint"));
  EXPECT_EQ(requestCount("item/viewItem"), 1);
  for (const auto& [item, isBox] : {std::pair{1001, false}, {13001, true}}) {
    club.give({{"item", makeItemList(item)}});
    open(Capacity);
    openBag();
    EXPECT_EQ(c.isVisible("itemRedPoint"), isBox) << item;
  }
}

// ---- Boxes ----

TEST_F(BagTest, OpeningABoxUsesItUpAndGrantsItsContents) {
  openBag("item");
  const double diamonds = PlayerInfoModel().getDiamond();
  look("item", 121);
  tap("useBtn");
  EXPECT_GT(PlayerInfoModel().getDiamond(), diamonds);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num());
  EXPECT_EQ(ItemsMapModel.getNum(121), 0);
  EXPECT_FALSE(c.has("useBtn")) << "there is nothing left to open";
}

TEST_F(BagTest, BoxesAreOpenedOnlyOnceDespiteALostReply) {
  openBag("item");
  look("item", 4002);
  server.once("store/multiUseItem", {.fault = ConnectionFault::ReplyLost});
  tap("multiUseBtn");
  tap("button1");  // sends the request again
  EXPECT_EQ(ItemsMapModel.getNum(4002), 0) << c.tree();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num());
  c.errors();
}

TEST_F(BagTest, ABoxWithAChoiceGrantsTheSelectedReward) {
  openBag("item");
  look("item", 3011);
  EXPECT_FALSE(c.isVisible("multiUseBtn"));
  c.tapNow("useBtn");
  c.seconds(0.2);
  c.tapNow("scroll/0/selectBtn");
  EXPECT_EQ(requestCount("store/useItem"), 0) << "a double tap has chosen nothing";
  tap("scroll/2/selectBtn");
  EXPECT_FALSE(c.has("scroll/2/selectBtn")) << "must close after the player's choice";
  const Value chosen = tables()["ItemContent"]["301103"]["contents"]["card"][0]["id"];
  const Value cards = club.player["cards"];
  EXPECT_EQ(cards[cards.size() - 1]["cid"], chosen);
  EXPECT_EQ(ItemsMapModel.getNum(3011), 0);
}

TEST_F(BagTest, ARedPacketStaysInTheBagIfSendingFails) {
  joinGuild(club, 4);
  openBag("item");
  server.once("guild/sendRedEnvelope", {.val = {{"ok", false}}});
  for (const double left : {2, 1}) {
    look("redPacket", 5003);
    tap("useBtn");
    c.type("inputField", "Well played");
    tap("confirmBtn");
    EXPECT_EQ(RedPacketMapModel.getNum(5003), left);
  }
  EXPECT_EQ(c.toast(), trans("guild_sendPacket"));
  EXPECT_EQ(server.last().body()["title"], "Well played");
}

TEST_F(BagTest, RedPacketsCannotBeSentWithoutAGuild) {
  club.info.set("lvl", 19);
  logInAgain();
  openBag("item");
  look("redPacket", 5003);
  tap("useBtn");
  EXPECT_EQ(c.toast(), "Association unlocks at squad level 20.");
  club.info.set("lvl", 20);
  logInAgain();
  openBag("item");
  look("redPacket", 5003);
  tap("useBtn");
  EXPECT_EQ(c.toast(), trans("redPacket_noGuild"));
  EXPECT_FALSE(c.has("inputField"));
  joinGuild(club, 4);  // an officer has accepted the player meanwhile
  tap("useBtn");
  EXPECT_TRUE(c.isVisible("inputField")) << c.tree();
}

// ---- Details ----

TEST_F(BagTest, ItemAndCardScreensCanBeOpenedWithoutArguments) {
  for (const char* path : {ItemDetail.path,
                           GiftBox.path,
                           "ui/controllers/itemList/OptionRewardCtrl",
                           "ui/controllers/itemList/RedPacketDescCtrl",
                           PieceDetail.path,
                           StickerDetail.path,
                           CardStickers.path,
                           "ui/controllers/paster/PasterAvailableCtrl",
                           "ui/controllers/paster/PasterSkillInstructionCtrl",
                           "ui/controllers/playerPiece/PlayerPieceStoreCtrl",
                           "ui/controllers/paster/PasterPieceStoreCtrl",
                           "ui/controllers/playerList/PlayerSearchCtrl",
                           OwnedCards.path,
                           Capacity.path,
                           Album.path,
                           Medals.path,
                           MedalDetail.path,
                           Blessings.path,
                           MedalFitting.path,
                           MedalStrengthening.path,
                           "ui/controllers/medal/MedalUpgradeCtrl",
                           "ui/controllers/medal/MedalUpgradeBoardCtrl",
                           "ui/controllers/medal/MedalSearchCtrl",
                           "ui/controllers/medal/MedalSplitBoardCtrl",
                           "ui/controllers/medal/MedalRuleCtrl"}) {
    c.open(std::string(path));
    waitUntilIdle();
    EXPECT_EQ(c.errors(), "") << path;
  }
}

TEST_F(BagTest, MakingAnItemRequiresAllItsFragments) {
  const std::string id =
      firstIdWhere("Equipment", [](const Value& row) { return row["pieceNum"].num() > 2; });
  const double needed = equipment(std::stoi(id))["pieceNum"].num();
  put("equipPieces", {{"pid", id}, {"num", 2 * needed}});
  const double before = EquipsMapModel.getNum(id);
  openBag("equipPiece");
  look("equipPiece", id);
  EquipPieceMapModel.setNum(id, needed - 1);
  tap("btnPieceComposite");
  EXPECT_EQ(requestCount("equip/incorporate"), 0) << "one fragment is missing";
  EquipPieceMapModel.setNum(id, 2 * needed);
  tap("btnPieceComposite");
  EXPECT_EQ(EquipsMapModel.getNum(id), before + 1) << c.tree();
  EXPECT_EQ(EquipPieceMapModel.getNum(id), needed);
  tap("btnPieceComposite");
  EXPECT_EQ(EquipsMapModel.getNum(id), before + 2);
  EXPECT_FALSE(c.has("btnPieceComposite")) << "nothing is left to show";
}

// The player already has the item, so the page doesn't count missing pieces.
TEST_F(BagTest, AStageOpenedFromEquipmentInTheBagOffersTenSweeps) {
  reach(club, "Q304");
  const std::string id =
      firstIdWhere("EquipFromQuest", [](const Value& drops) { return drops[0]["questID"] == "Q102"; });
  club.player.set("equips", Value::list({{{"eid", id}, {"num", 3}}}));
  logInAgain();
  openBag();
  look("eqs", id);
  tap("btnJump");
  EXPECT_EQ(c.text("sweepTenNormalText"), "Rush x10") << c.tree();
}

TEST_F(BagTest, EquipmentDetailsShowWhichStartersNeedTheItem) {
  Value starter;
  for (const auto& [position, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries())
    starter = CardModel::owned(pcid).record;
  const Value wanted = starter["equips"][3]["eid"];
  open(ItemDetail, GameItem::owned("eqs", wanted));
  EXPECT_NE(c.text("playerBoard/starters/0/playerName"), "") << c.tree();
  EXPECT_THROW(c.find("playerBoard/starters/10"), std::runtime_error) << "not every starter needs this item";
  EXPECT_FALSE(c.isVisible("sourceArea"));
  c.back();
  waitUntilIdle();
  open(ItemDetail, GameItem::owned("item", 4002));
  EXPECT_FALSE(c.isVisible("playerBoard"));
  EXPECT_TRUE(c.isVisible("giftboxContent"));
  open(GiftBox, GameItem::owned("item", 4002), true);
  EXPECT_FALSE(c.isVisible("btnArea")) << "a box in a shop can't be opened";
}

TEST_F(BagTest, ARedPacketShowsItsOwnNameEvenIfListedAsAnOrdinaryItem) {
  open(Home);
  showDetail(GameItem::offered("item", {{"id", 5001}, {"num", 1}}));
  waitUntilIdle();
  EXPECT_EQ(c.text("ItemDetail/name"), GameItem::owned("redPacket", 5001).getName());
}

}  // namespace
}  // namespace club::bag
