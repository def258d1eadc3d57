#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardPasterModel.h"
#include "game/items/GameItem.h"
#include "support/Asked.h"
#include "support/ClubTest.h"

namespace club::stickers {
namespace {

struct StickersTest : ClubTest {
  const Value pcid;

  StickersTest() : pcid(club.player["cards"][0]["pcid"]) {}

  // Returns a sticker that fits all cards, or only some.
  static Value kind(bool forAll) {
    for (const auto& [ptcid, row] : tables()["Paster"].entries())
      if ((row["all"].num() == 1) == forAll && row["splitPieces"].num() > 0) return ptcid;
    return {};
  }
  Value receive(const Value& ptcid) {
    club.give({{"paster", makeItemList(ptcid)}});
    logInAgain();
    return club.player["paster"][club.player["paster"].size() - 1]["ptid"];
  }
  CardModel card() const { return CardModel::owned(pcid); }
  size_t inBag() const { return CardPastersMapModel.getMap().size(); }
};

TEST_F(StickersTest, AStickerCanBeAddedAndRemoved) {
  const size_t before = inBag();
  open(CardStickers, pcid);
  tap("btnAppend");
  tap("stickers/0/btnUse");
  EXPECT_EQ(inBag(), before - 1) << c.tree();
  ASSERT_TRUE(hasPaster(card()));
  c.back();
  waitUntilIdle();
  tap("stickers/0/pasterView/btnClick");
  tap("btnUse");
  tap("button2");
  EXPECT_EQ(inBag(), before);
  EXPECT_FALSE(hasPaster(card()));
  EXPECT_EQ(card().record["skills"].size(), club.player["cards"][0]["skills"].size());
}

TEST_F(StickersTest, AStickerIsAppliedToTheCardThePlayerSelects) {
  const Value ptcid = kind(true), ptid = receive(ptcid);
  const size_t before = inBag();
  open(StickerDetail, GameItem::owned("paster", ptid), true);
  tap("btnUse");
  tap("cards/1/btnClick");
  const std::string selectedName = c.text("cards/1/name");
  server.once("paster/equip", {.fault = ConnectionFault::ReplyLost});
  tap("btnConfirm");
  tap("button1");  // sends the request again
  const Value chosen = lastRequest("paster/equip")["pcid"];
  EXPECT_EQ(inBag(), before - 1) << c.tree();
  EXPECT_EQ(CardModel::owned(chosen).getName(), selectedName);
  EXPECT_TRUE(hasPaster(CardModel::owned(chosen)));
  EXPECT_EQ(club.requireCard(chosen)["paster"].size(), 1);

  open(StickerDetail, GameItem::owned("paster", receive(ptcid)), true);  // a second copy
  tap("btnUse");
  tap("cards/1/btnClick");
  EXPECT_EQ(c.text("content"), trans("paster_same_content")) << c.tree();
  EXPECT_EQ(inBag(), before);
  c.errors();
}

TEST_F(StickersTest, ACardAcceptsOnlyOneStickerOfEachKind) {
  club.player.set("paster", Value::list());
  const Value ptcid = kind(true);
  for (int each = 0; each < 2; ++each) receive(ptcid);
  open(CardStickers, pcid);
  tap("btnAppend");
  tap("stickers/0/btnUse");
  tap("stickers/0/btnUse");
  EXPECT_EQ(c.toast(), trans("paster_same_content")) << c.tree();
  EXPECT_EQ(requestCount("paster/equip"), 1);
}

TEST_F(StickersTest, UsingAStickerThatFitsNoCardShowsAMessage) {
  Value unfit;
  for (const auto& [ptcid, row] : tables()["Paster"].entries())
    if (std::ranges::none_of(club.player["cards"].elements(), [&](const Value& each) {
          return CardPasterModel::fromRecord({{"ptcid", ptcid}}, PasterStateType::CanUse).fits(each["cid"]);
        }))
      unfit = ptcid;
  open(StickerDetail, GameItem::owned("paster", receive(unfit)), true);
  tap("btnUse");
  EXPECT_EQ(c.toast(), trans("paster_not_player"));
}

TEST_F(StickersTest, StickersOnACardAreNotMarkedAsOwned) {
  const Value ptcid = kind(false), ptid = receive(ptcid);
  club.give({{"card", makeItemList(tables()["Paster"][ptcid.text()]["cardID"][0])}});
  const Value wearer = club.player["cards"][club.player["cards"].size() - 1]["pcid"];
  ask(server, "paster/equip", {{"pcid", wearer}, {"ptid", ptid}});
  logInAgain();
  open(CardStickers, wearer);
  EXPECT_TRUE(c.isVisible("stickers/0/pasterView/icon")) << c.tree();
  EXPECT_FALSE(c.isVisible("stickers/0/pasterView/symbol"));
}

TEST_F(StickersTest, TheAlbumSaysOnceThatThePlayerOwnsASticker) {
  const Value ptcid = kind(false);
  receive(ptcid);
  open(CardStickers, tables()["Paster"][ptcid.text()]["cardID"][0], true);
  EXPECT_EQ(c.text("stickers/0/useState"), trans("have_own_player1")) << c.tree();
  EXPECT_FALSE(c.isVisible("stickers/0/pasterView/symbol"));
}

TEST_F(StickersTest, AStickersSkillHasTheSameLevelInAllDialogs) {
  const Value ptid = receive("83");
  ask(server, "paster/equip", {{"pcid", pcid}, {"ptid", ptid}});
  for (const Value& skill : club.requireCard(pcid)["skills"].items())
    if (skill.has("ptid")) skill.set("lvl", 5);
  logInAgain();
  open(CardStickers, pcid);
  EXPECT_EQ(c.text("stickers/0/skillLvl"), "Lv.5") << c.tree();
  tap("stickers/0/pasterView/btnClick");
  tap("btnSkill");
  EXPECT_EQ(c.text("skillDesc").substr(0, 5), "Lv.5\n");
}

// 86 and 87 are monthly stickers, 73 is an honour sticker.
TEST_F(StickersTest, OnlyOneMonthlyStickerPerCardIsActiveAtATime) {
  for (const char* ptcid : {"86", "87", "73"})
    ask(server, "paster/equip", {{"pcid", pcid}, {"ptid", receive(ptcid)}});
  logInAgain();
  open(CardStickers, pcid);
  const auto canBeUsed = [&] {
    std::string names;
    for (const char* row : {"stickers/0", "stickers/1", "stickers/2"})
      if (c.isVisible(std::string(row) + "/btnUse")) names += c.text(std::string(row) + "/pasterView/name");
    return names;
  };
  EXPECT_EQ(canBeUsed(), "Front Foot") << c.tree();
  tap("stickers/2/btnUse");
  EXPECT_EQ(canBeUsed(), "Locked Gate") << c.tree();
  EXPECT_EQ(getActivePasterId(card()), lastRequest("paster/useSkill")["newPtid"].text());
}

TEST_F(StickersTest, OnlyDuplicateStickersCanBeDismantledForFragments) {
  const Value ptcid = kind(false), row = tables()["Paster"][ptcid.text()];
  club.player.set("paster", Value::list());
  open(StickerDetail, GameItem::owned("paster", receive(ptcid)), true);
  EXPECT_FALSE(c.isVisible("btnSplit")) << "the player has only one";
  const Value ptid = receive(ptcid);
  const double pieces = PasterPiecesMapModel.getNum(row["type"]);
  const size_t before = inBag();
  open(StickerDetail, GameItem::owned("paster", ptid), true);
  tap("btnSplit");
  tap("button2");
  c.seconds(1);
  EXPECT_EQ(inBag(), before - 1);
  EXPECT_EQ(PasterPiecesMapModel.getNum(row["type"]), pieces + row["splitPieces"].num());
}

}  // namespace
}  // namespace club::stickers
