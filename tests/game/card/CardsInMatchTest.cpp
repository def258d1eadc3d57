// The trial server calculates the strength of cards in a match by itself. The result must match what the
// card's page shows.
#include <gtest/gtest.h>

#include "core/Tables.h"
#include "game/card/CardStrength.h"
#include "sides/LineUps.h"
#include "support/Account.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct CardsInMatch : testing::Test {
  Client c;
  TrialClub club{60};
  const Value team = club.player["teams"]["teams"][0], pcid = team["init"]["2"],
              striker = club.requireCard(pcid);

  void wear(const Value& skill) { striker["skills"].push(skill); }
  double shown() const { return CardStrength(CardModel::owned(pcid)).getAbility("shoot").sum(); }
  // Compares every card of the line-up. Returns the striker's skills.
  Value compare() const {
    Value skills;
    applyAccount(club.reply());
    const Value side = sides::makeAccountSide(tables(), team, club.player["cards"]);
    EXPECT_EQ(side["athletes"].size(), 18u);
    for (const Value& athlete : side["athletes"].items()) {
      const std::string place = athlete["role"].text();
      const CardModel card = CardModel::owned(team["init"][place].num() + team["rep"][place].num());
      for (const std::string_view attribute : attributeNamesOf(card))
        EXPECT_EQ(athlete["abilities"][attribute].num(), CardStrength(card).getAbility(attribute).sum())
            << card.getName() << ": " << attribute;
      if (card.getPcid() == pcid) skills = athlete["skills"];
    }
    return skills;
  }
};

TEST_F(CardsInMatch, HaveTheStrengthShownOnTheirPages) {
  const Value own = striker["skills"][0]["sid"], partner = club.requireCard(team["rep"]["27"])["cid"];
  compare();
  double before = shown();
  const std::pair<const char*, std::function<void()>> gains[] = {
      {"training", [&] { striker.set("advanceAttr", {{"shoot", 5}}); }},
      {"a badge",
       [&] {
         striker.set("medals", Value::list({{{"pmid", 1},
                                             {"baseAttribute", {{"shoot", 50}}},
                                             {"extraAttribute", {{"shoot", 0.03}}},
                                             {"bless", {{"M01", 2}}}}}));
       }},
      {"a sticker",
       [&] {
         wear({{"sid", "Z03"}, {"lvl", 2}, {"plvl", 1}, {"isOpen", true}, {"ptid", 1}, {"skillValid", 1}});
       }},
      {"a partner on the bench",
       [&] {
         tables()["Skills"].set("Cpartner", {{"type", 3}, {"cardID2", partner}, {"lvl7", {{"shoot", 9}}}});
         wear({{"sid", "Cpartner"}, {"lvl", 7}, {"isOpen", true}});
       }},
      {"friends", [&] {
         tables()["PlayerChemical"].set(
             striker["cid"],
             Value::list({{{"chemicalBonus", 30}, {"cids", Value::list({partner, striker["cid"], ""})}}}));
       }}};
  for (const auto& [what, gain] : gains) {
    SCOPED_TRACE(what);
    gain();
    compare();
    EXPECT_GT(shown(), before);
    before = shown();
  }
  const Value skills = compare();
  EXPECT_EQ(skills["M01"], 2) << "must include skills from badges";
  EXPECT_EQ(skills[own], striker["skills"][0]["lvl"]);
  EXPECT_FALSE(skills.has("Z03")) << "attribute stickers must not be sent as skills";
}

}  // namespace
}  // namespace club
