#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "game/card/CardPasterModel.h"
#include "game/goods/Good.h"
#include "support/ClubTest.h"

namespace club::stickers {
namespace {

struct StickersTest : ClubTest {
  const Value pcid;

  StickersTest() : pcid(club.player["cards"][0]["pcid"]) {}

  // One for everybody, of this type
  Value sticker(int type) {
    for (const auto& [ptcid, row] : tables()["Paster"].entries())
      if (row["type"].num() == type && row["all"].num() == 1 && !isOwned(ptcid)) {
        club.give({{"paster", Value::list({{{"id", ptcid}}})}});
        logInAgain();
        return club.player["paster"][club.player["paster"].size() - 1];
      }
    return {};
  }
  bool isOwned(const Value& ptcid) const {
    return std::ranges::any_of(club.player["paster"].elements(),
                               [&](const Value& own) { return own["ptcid"] == ptcid; });
  }
  CardModel card() const { return CardModel::own(pcid); }
  size_t inBag() const { return CardPastersMapModel.getMap().size(); }
};

TEST_F(StickersTest, AStickerGoesOnACardAndComesBack) {
  const size_t before = inBag();
  open(CardStickers, pcid);
  tap("btnAppend");
  tap("stickers/0/btnUse");
  EXPECT_EQ(inBag(), before - 1) << c.tree();
  ASSERT_TRUE(hasPaster(card()));
  c.back();
  settle();
  tap("stickers/0/pasterView/btnClick");
  tap("btnUse");
  tap("button2");
  EXPECT_EQ(inBag(), before);
  EXPECT_FALSE(hasPaster(card()));
  EXPECT_EQ(card().record["skills"].size(), club.player["cards"][0]["skills"].size());
}

TEST_F(StickersTest, ASplitStickerLeavesItsPieces) {
  const Value own = club.player["paster"][0], type = own["type"];
  club.give({{"paster", Value::list({{{"id", own["ptcid"]}}})}});
  logInAgain();
  const double pieces = PasterPiecesMapModel.getNum(type);
  const size_t before = inBag();
  open(StickerDetail, Good::owned("paster", own["ptid"]), true);
  if (tables()["Paster"][own["ptcid"].text()]["all"].num() == 1) {
    EXPECT_FALSE(c.shown("split"));
    return;
  }
  tap("btnSplit");
  tap("button2");
  c.seconds(1);
  EXPECT_EQ(inBag(), before - 1);
  EXPECT_EQ(PasterPiecesMapModel.getNum(type),
            pieces + tables()["Paster"][own["ptcid"].text()]["splitPieces"].num());
}

}  // namespace
}  // namespace club::stickers
