// Replies to requests that improve a card, without any screen.
#include "Cards.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "tessel/ReplyListeners.h"

namespace club {
namespace {

struct CardChanges : Cards {
  CardModel card = add("Acudim4");

  void answered(const char* path, const Value& val, const Value& sent = {}) const {
    replyListeners().callSuccessListeners({.success = true, .val = val, .path = path, .body = sent});
  }
  Value changed(const char* field, const Value& value) const {
    const Value record = card.record.clone();
    record.set(field, value);
    return record;
  }
};

TEST_F(CardChanges, ItemCountsInsideACardsRecordDoNotChangeTheBag) {
  answered("card/quickUpgrade",
           {{"equips", Value::list({{{"slot", Value::list({{{"slot", 0}, {"eid", "1101"}, {"num", 3}}})}}})},
            {"equipPieces", Value::list({{{"equipPieces", {{"del_piece", {{"pid", "1202"}, {"num", 7}}}}}}})},
            {"card", changed("eqsAttr", {{"id", 1001}, {"num", 99}})}});
  EXPECT_EQ(EquipsMapModel.getNum("1101"), 3);
  EXPECT_EQ(EquipPieceMapModel.getNum("1202"), 7);
  EXPECT_NE(ItemsMapModel.getNum(1001), 99) << "numbers inside a card must not change the stock";
}

TEST_F(CardChanges, ATrainingPreviewDoesNotChangeTheCard) {
  const Value would = changed("advanceTmp", {{"consumePotent", 5}});
  answered("card/advance", {{"cost", {{"id", 1}, {"num", 4}}}, {"card", would}});
  EXPECT_EQ(ItemsMapModel.getNum(1), 4);
  EXPECT_FALSE(card.record.has("advanceTmp"));
  answered("card/advanceConfirm", {{"card", changed("consumePotent", 5)}});
  EXPECT_EQ(card.getUsedPotential(), 5);
}

TEST_F(CardChanges, ASkillUpgradeIsIgnoredIfTheServerChargesTheWrongCurrency) {
  const double diamonds = PlayerInfoModel().getDiamond();
  const Value skills = Value::list({{{"sid", "A01"}, {"lvl", 2}}}),
              request = {{"pcid", card.getPcid()}, {"costType", "d"}};
  answered("card/skillLvlUp", {{"cost", {{"type", "skillCoupon"}, {"curr_num", 1}}}, {"skills", skills}},
           request);
  EXPECT_NE(card.getSkills(), skills);
  answered("card/skillLvlUp", {{"cost", {{"type", "d"}, {"curr_num", diamonds - 50}}}, {"skills", skills}},
           request);
  EXPECT_EQ(card.getSkills(), skills);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds - 50);
}

TEST_F(CardChanges, ItemsUsedOnAnUnknownCardAreStillDeducted) {
  answered("card/addExp", {{"pcid", "x"}, {"after", {{"lvl", 3}}}, {"cost", {{"id", 1}, {"num", 4}}}});
  EXPECT_EQ(ItemsMapModel.getNum(1), 4);
}

TEST_F(CardChanges, ARebirthUsesUpACopyOfTheCard) {
  const Value copy = add("Acudim4").getPcid();
  answered("card/ascend", {{"card", changed("ascend", 1)}, {"delCard", copy}});
  EXPECT_EQ(card.getAscensions(), 1);
  EXPECT_FALSE(CardModel::owned(copy).exists());
  EXPECT_EQ(PlayerCardsMapModel().getSameCardNum("Acudim4"), 1);
}

}  // namespace
}  // namespace club
