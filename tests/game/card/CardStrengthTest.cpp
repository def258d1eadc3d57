#include "Cards.h"
#include "core/Tables.h"
#include "game/card/CardStrength.h"

namespace club {
namespace {

Value skill(const char* sid, int lvl) { return {{"sid", sid}, {"lvl", lvl}, {"isOpen", true}}; }

double pass(const CardModel& card) { return CardStrength(card).getAbility("pass").main; }

struct Strength : Cards {
  CardModel card = add("Acudim4");
  const Value& record = card.record;
  Strength() { record.set("skills", Value::list()); }
};

TEST_F(Strength, ACatalogueCardHasTheStrengthGivenInTheCardTable) {
  const CardModel outfield = CardModel::fromCatalogue("Acudim4"),
                  keeper = CardModel::fromCatalogue("Aberwenlli5");
  double sum = 0;
  for (const std::string_view attribute : GoalKeeperAttribute) sum += keeper.row[attribute].num();
  EXPECT_EQ(getPower(keeper), sum);
  EXPECT_EQ(pass(outfield), outfield.row["pass"].num());
  EXPECT_EQ(getValue(outfield), outfield.row["price"].num());
}

TEST_F(Strength, CountsOnlyActiveSkills) {
  struct Case {
    const char* what;
    Value skill;
    double power;  // the result for a sum of 700
  } cases[] = {
      {"level 2 adds 15 percent, in spite of rounding errors", skill("A01", 2), 805},
      {"levels from stickers count", {{"sid", "A01"}, {"lvl", 1}, {"plvl", 1}, {"isOpen", true}}, 805},
      {"locked", {{"sid", "A01"}, {"lvl", 2}, {"isOpen", false}}, 700},
      {"of a valid sticker, even if locked",
       {{"sid", "A01"}, {"lvl", 2}, {"ptid", 1}, {"skillValid", 1}},
       805},
      {"of an invalid sticker", {{"sid", "A01"}, {"lvl", 2}, {"isOpen", true}, {"ptid", 1}}, 700},
      {"above the highest level", {{"sid", "A01"}, {"lvl", 99}, {"plvl", 9}, {"isOpen", true}}, 1662},
      {"unknown skill", skill("Z09", 5), 700},
      {"raises attributes, not power", skill("Z01", 2), 700},
  };
  for (const Case& each : cases) {
    record.set("skills", Value::list({each.skill}));
    EXPECT_EQ(CardStrength(card).getPowerByAttribute(700), each.power) << each.what;
  }
}

TEST_F(Strength, GrowsWithEveryImprovement) {
  const double fresh = pass(card), power = getPower(card);
  record.set("lvl", 11);
  record.set("upAttr", {{"pass", "20"}});
  record.set("skills", Value::list({skill("Z01", 2)}));  // 10 for each level, and 10 more
  EXPECT_EQ(pass(card), fresh + 10 + 20 + 120);

  record.set("eqsAttr", {{"pass", 7}});
  record.set("advanceAttr", {{"pass", 3}});
  EXPECT_EQ(CardStrength(card).getAbility("pass").sum(), fresh + 10 + 20 + 120 + 7 + 3);
  const double worn = getPower(card);
  EXPECT_GT(worn, power + 160);
  record.set("upgrade", card.getMaxUpgrades());
  EXPECT_EQ(CardStrength(card).getAbility("pass").equip, 0)
      << "a fully upgraded card must get nothing from equipment";
  EXPECT_EQ(getPower(card), worn) << "the power must still include the equipment";
}

TEST_F(Strength, ACardsSaleValueIncludesTheCostOfItsImprovements) {
  record.set("equips", Value::list());
  const double bare = getValue(card), consumed = card.getUsedPotential();
  record.set("consumePotent", consumed + 20);
  record.set("ascendPriceUp", "300");
  record.set("equips", Value::list({{{"priceUp", 4000}, {"isEquip", false}}, {{"slot", 1}}}));
  EXPECT_EQ(getValue(card), bare + 20 + 300 + 4000);
  record.set("skills", Value::list({skill("Z01", 2), {{"sid", "Z01"}, {"lvl", 2}, {"isOpen", false}}}));
  EXPECT_EQ(getValue(card), bare + 20 + 300 + 4000 + tables()["Skills"]["Z01"]["priceUp2"].num());
  record.set("skills", Value::list({skill("Z01", 101)}));
  EXPECT_EQ(getValue(card), bare + 20 + 300 + 4000) << "levels above 100 have no price";
}

TEST_F(Strength, CanBeCalculatedWithoutBadges) {
  const double before = getPower(card);
  record.set("upAttr", {{"pass", 100 - pass(card)}});
  record.set("skills", Value::list({{{"sid", "A01"}, {"lvl", 1}, {"mlvl", 4}, {"isOpen", true}}}));
  const double bare = getPowerWithoutMedals(card);
  record.set("medals", Value::list({{{"baseAttribute", {{"shoot", 9}}}, {"extraAttribute", {{"pass", 0.06}}}},
                                    {{"extraAttribute", {{"pass", "0.1"}}}, {"bless", {{"M01", 2}}}}}));
  EXPECT_EQ(pass(card), 116);
  EXPECT_EQ(getPowerWithoutMedals(card), bare);
  EXPECT_GT(getPower(card), bare);
  EXPECT_GT(bare, before);
  record.set("upAttr", {{"pass", 25 - card.row["pass"].num()}});
  EXPECT_EQ(pass(card), 29) << "rounding errors must not turn 29 into 28";
}

TEST_F(Strength, GrowsIfThePlayerOwnsTheWholeChemistryGroup) {
  const double alone = pass(card), power = getPower(card);
  add("Ribalvio5", {.upgrade = 2});
  EXPECT_EQ(pass(card), alone) << "the third partner is missing";
  add("Sertanil4");
  EXPECT_EQ(pass(card), alone + 35 + 6);
  add("Ribalvio5", {.upgrade = 1}).record.set("ascend", 1);
  EXPECT_EQ(pass(card), alone + 35 + 9) << "the best copy must count";
  EXPECT_EQ(getPower(card), power + 5 * (35 + 9)) << "the bonus must raise all five attributes";

  const Squad otherSquad = {{{"7", record}}, {}, {{"Ribalvio5", 4}, {"Sertanil4", 0}}};
  EXPECT_EQ(pass(CardModel::fromSquad(otherSquad, 7)), alone + 35 + 4)
      << "must work for another manager's card";
  EXPECT_EQ(pass(CardModel::fromSquad({otherSquad.cards, {}, {{"Ribalvio5", 4}}}, 7)), alone);
}

TEST_F(Strength, GrowsIfTheCardsPartnerIsInTheLineUp) {
  const CardModel partner = add("Ribalvio4");
  const double alone = pass(card);
  record.set("skills", Value::list({skill("CAcudim4", 1)}));
  EXPECT_EQ(pass(card), alone);
  EXPECT_EQ(getValue(card), card.row["price"].num() + 50'000 + 4 * card.getEquips()[0]["priceUp"].num());
  const Value team = {{"tid", 1}, {"init", {{"2", card.getPcid()}}}, {"rep", {{"27", partner.getPcid()}}}};
  EXPECT_EQ(pass(CardModel::owned(card.getPcid(), team)), alone + 10);

  const Squad otherSquad = {{{"7", record}, {"8", partner.record}},
                            {{"init", {{"2", card.getPcid().text()}}}, {"rep", {{"27", "8"}}}},
                            Value::record()};
  EXPECT_EQ(pass(CardModel::fromSquad(otherSquad, 7)), alone + 10)
      << "must also accept numbers written as text";
}

}  // namespace
}  // namespace club
