#include "core/Tables.h"
#include "game/account/Stock.h"
#include "game/items/GameItem.h"
#include "game/items/RewardRow.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

const std::string common = "Assets/MorvaneRes/Game/UI/Common/";

struct GameItemTest : testing::Test {
  Player c;
  TrialClub club;
  GameItemTest() { applyAccount(club.reply()); }
  std::shared_ptr<ItemBox> openBox(const char* name = "box") {
    c.open("test/BoxesCtrl");
    return std::dynamic_pointer_cast<ItemBox>(c.find(name));
  }
};

TEST_F(GameItemTest, ReceivedItemsShowTheNumberGainedNotTheTotalOwned) {
  const struct {
    const char* kind;
    Value entry;
    double count;
  } received[] = {
      {"item", {{"id", 1001}, {"num", 25}, {"add", 5}}, 5},
      {"item", {{"id", 1001}, {"num", 25}}, 0},
      {"eqs", {{"eid", "1101"}, {"num", 9}, {"add", 2}}, 2},
      {"cardPiece", {{"cid", "Ardoisier4"}, {"num", 9}}, 1},
      {"redPacket", {{"id", 5001}, {"num", 3}}, 3},
      {"redPacket", {{"id", 5001}, {"num", 3}, {"add", 1}}, 1},
      {"card", {{"cid", "Ardoisier4"}, {"pcid", 7}}, 0},
      {"coupon", {{"id", 1}, {"num", 2}}, 2},
  };
  for (const auto& [kind, entry, count] : received) {
    const GameItem item = GameItem::received(kind, entry);
    EXPECT_EQ(item.count, count) << kind;
    EXPECT_TRUE(item.exists()) << kind;
  }
  for (const char* kind : {"item", "eqs", "equipPiece", "card", "cardPiece", "paster", "pasterPiece",
                           "redPacket", "medal", "coupon", "exchangeItem"})
    EXPECT_EQ(GameItem::offered(kind, {{"id", "1"}, {"num", 7}}).count, 7) << kind;
  const Value offered = GameItem::offered("item", {{"id", 1001}, {"num", 7}}).record;
  EXPECT_EQ(offered, Value({{"id", 1001}, {"num", 7}, {"add", 7}})) << "a key must not appear twice";
}

TEST_F(GameItemTest, UnknownKindsOfItemsAreIgnored) {
  const auto box = openBox();
  for (const GameItem& item :
       {GameItem::offered("newKind", {{"id", 1}, {"num", 7}}), GameItem::offered("", Value::record()),
        GameItem::offered("item", {}), GameItem::offered("item", "x")}) {
    EXPECT_FALSE(item.exists());
    box->initView(item, {.showsName = true});  // must not throw, or the other offers wouldn't be shown
  }
}

TEST_F(GameItemTest, TheOwnedCountReflectsLaterChangesToTheAccount) {
  const GameItem item = GameItem::owned("item", 1001);
  ItemsMapModel.setNum(1001, item.count + 1);
  EXPECT_EQ(item.ownedCount(), item.count + 1);
  EXPECT_EQ(GameItem::owned("item", 1101).count, 0);
  const GameItem sticker = GameItem::owned("paster", 1);
  EXPECT_EQ(sticker.id, CardPastersMapModel.getData(1)["ptcid"]);
}

TEST_F(GameItemTest, AFragmentIsNamedAfterItsCard) {
  const GameItem any = GameItem::offered("cardPiece", {{"id", generalPiece}, {"num", 1}});
  EXPECT_EQ(any.getName(), "universal_piece");
  EXPECT_EQ(any.getFullName(), "universal_piece");
  Value plus;
  for (const auto& [cid, row] : tables()["Card"].entries())
    if (row["qualitySpecial"].num() == 1 && row["quality"].num() == 5) plus = row;
  const GameItem piece = GameItem::offered("cardPiece", {{"id", plus["ID"]}, {"num", 1}});
  EXPECT_EQ(piece.getName(), plus["name2"].text());
  EXPECT_EQ(piece.getFullName(), plus["name2"].text() + " piece");  // with a text of its own
  EXPECT_GT(any.getQuality(), piece.getQuality());
  EXPECT_EQ(GameItem::offered("pasterPiece", {{"id", 2}}).getName(), "paster_piece_month");
}

TEST_F(GameItemTest, BoxesAndRedPacketsListTheirContents) {
  const auto packet = GameItem::owned("redPacket", 5001).getItemContent();
  ASSERT_EQ(packet.size(), 1u);
  EXPECT_EQ(packet[0]["contents"], Value({{"d", 200}}));
  for (const auto& [id, row] : tables()["RedPacket"].entries())
    EXPECT_TRUE(GameItem::owned("redPacket", id).getItemContent()[0]["contents"].has(row["contentType"]))
        << id.text();
  const auto box = GameItem::owned("item", 4002).getItemContent();
  ASSERT_FALSE(box.empty());
  for (const Value& content : box) EXPECT_TRUE(content["contents"].isRecord()) << content["contentId"].text();
  EXPECT_TRUE(GameItem::owned("item", 1).getItemContent().empty());
}

struct Boxes : View {
  Ui<ItemBox> box{this, "box"}, large{this, "large", Size{110, 140}};
};
struct BoxesCtrl : CtrlOf<Boxes> {};
constexpr Scene<void()> BoxesScreen{"test/BoxesCtrl"};
SCREEN(BoxesScreen, BoxesCtrl, "Assets/Test/Boxes.prefab");

TEST_F(GameItemTest, AnItemBoxShowsTheItemsPictureFrameAndSymbol) {
  const auto box = openBox();
  const struct {
    const char* kind;
    Value id;
    std::string icon, frame, sign;
  } looks[] = {
      {"item", 1001, "Images/ItemIcon/1001.png", "Images/ItemQualityBoard/quality_board", ""},
      {"exchangeItem", 2, "Images/ExchangeItemIcon/2.png", "Images/ItemQualityBoard/quality_board4.png", ""},
      {"eqs", "1101", "Images/EquipIcon/1101.png", "Images/ItemQualityBoard/quality_board1.png", ""},
      {"medal", "1001", "Images/Medal/Medal1001.png", "Images/ItemQualityBoard/quality_board2.png",
       "Images/Medal/Medal_Quality1.png"},
      {"card", "Ardoisier4", "Images/PlayerIcon/", "Images/CardQuality/CardCircleBox4.png",
       "Images/CardQuality/CardCircleSign4.png"},
      {"cardPiece", generalPiece, "", "", "Images/CardPiece/Universal_Sign.png"},
      {"pasterPiece", 3, "", "", "Card/Paster/Image/Paster_Piece3.png"},
      {"paster", "1", "Images/PlayerIcon/", "Card/Paster/Paster_Quality5.png",
       "Card/Paster/Image/Paster_Identity1.png"},
  };
  for (const auto& [kind, id, icon, frame, sign] : looks) {
    box->initView(GameItem::offered(kind, {{"id", id}, {"num", 12500}}));
    const auto shows = [&](const Image& picture, const std::string& path) {
      EXPECT_EQ(picture.sprite.substr(0, common.size() + path.size()), path.empty() ? "" : common + path)
          << kind;
      EXPECT_EQ(picture.isShown(), !path.empty()) << kind;
    };
    shows(*box->icon, icon);
    shows(*box->qualityBorder, frame);
    shows(*box->sign, sign);
  }
}

TEST_F(GameItemTest, AStickerIsMarkedIfThePlayerAlreadyOwnsIt) {
  const auto box = openBox();
  const GameItem mine = GameItem::owned("paster", 1);
  box->initView(GameItem::offered("paster", {{"id", mine.id}, {"num", 1}}));
  EXPECT_EQ(c.isVisible("box/symbol"), mine.row["all"] != 1);
  CardPastersMapModel.removeRecord(1);
  box->initView(GameItem::offered("paster", {{"id", mine.id}, {"num", 1}}));
  EXPECT_FALSE(c.isVisible("box/symbol"));
  box->initView(GameItem::offered("card", {{"id", "Ardoisier4"}, {"num", 1}}), {.showsLevel = false});
  EXPECT_FALSE(c.isVisible("box/playerLevel"));
}

TEST_F(GameItemTest, LargerBoxesShowTheCountInALargerFont) {
  const auto box = openBox(), large = openBox("large");
  const GameItem item = GameItem::offered("item", {{"id", 1001}, {"num", 3}});
  box->initView(item);
  large->initView(item);
  c.frames(2);
  EXPECT_EQ(box->addNumText->fontSize, 16);
  EXPECT_EQ(large->addNumText->fontSize, 18);
  large->initView(item, {.countFontSize = 11});
  c.frames(2);
  EXPECT_EQ(large->addNumText->fontSize, 11);
  box->addNum->size.y = 30;
  box->initView(GameItem::offered("card", {{"id", "Ardoisier4"}, {"num", 3}}), {.showsCount = false});
  EXPECT_EQ(box->addNumText->fontSize, 21);
  EXPECT_EQ(box->addNumText->text(), "x3");
}

TEST_F(GameItemTest, TappingAnItemShowsDetailsUnlessItIsACurrency) {
  const auto box = openBox();
  box->initView(GameItem::ofCurrency("d", 5));
  c.tap("box/btnClick");
  EXPECT_FALSE(dialogs().topDialog());
  box->initView(GameItem::offered("medal", {{"id", "1001"}, {"num", 1}}), {.opensDetails = false});
  c.tap("box/btnClick");
  EXPECT_FALSE(dialogs().topDialog());
  box->initView(GameItem::offered("medal", {{"id", "1001"}, {"num", 1}}));
  c.tap("box/btnClick");
  EXPECT_TRUE(dialogs().topDialog());
  dialogs().closeScreenDialogs();
  c.waitUntilIdle();
  // Letters can always be read.
  showItem(*box, GameItem::offered("envelope", {{"id", Value::list({1001, 1002})}}), {.opensDetails = false});
  c.tap("box/btnClick");
  EXPECT_EQ(c.text("CrusadeMailDetail/content/1/name"), tables()["Item"]["1002"]["name"].text()) << c.tree();
}

}  // namespace
}  // namespace club
