#include "Cards.h"
#include "game/account/Stock.h"
#include "game/card/CardDetailModel.h"

namespace club {
namespace {

TEST_F(Cards, TakeWhatTheServerAnswersToTheirScreen) {
  const CardModel card = has("Acudim4");
  const CardDetailModel shown{card};
  int fed = 0, risen = 0;
  events().addEvent(CardDetailModel_AddExp, [&] { ++fed; });
  events().addEvent(CardDetailModel_UpdateLevelUp, [&] { ++risen; });
  for (const bool isLevel : {false, true})
    shown.updateLevelUp({{"pcid", card.getPcid()},
                         {"before", {{"lvl", 1}}},
                         {"after", {{"lvl", 2}, {"exp", 60}}},
                         {"cost", {{"id", 1001}, {"num", 4}}},
                         {"isLevel", isLevel}});
  EXPECT_EQ(card.getLevel(), 2);
  EXPECT_EQ(ItemsMapModel.getNum(1001), 4);
  EXPECT_EQ(fed, 2);
  EXPECT_EQ(risen, 1);

  const Value slot = card.getEquips()[3];
  shown.updateEquipWear(Value::list({{{"slot", "3"}, {"eid", slot["eid"]}, {"num", 0}}}));
  EXPECT_EQ(slot["isEquip"], true);
  EXPECT_EQ(EquipsMapModel.getNum(slot["eid"]), 0);
  shown.updateSkillLevelUp({{"cost", {{"curr_num", 3}}}, {"skills", Value::list({{{"sid", "A01"}}})}});
  EXPECT_EQ(card.getSkillPoint(), 3);
  EXPECT_EQ(card.getSkills().size(), 1);
  PlayerCardsMapModel().removeCardData(Value::list({card.getPcid()}));
  EXPECT_FALSE(shown.isExistCard(card.getPcid()));
}

}  // namespace
}  // namespace club
