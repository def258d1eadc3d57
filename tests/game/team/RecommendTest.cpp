#include <gmock/gmock.h>

#include "game/team/OwnCards.h"
#include "game/team/Recommend.h"
#include "rules/TableConstants.h"
#include "support/Client.h"

namespace club {
namespace {

using testing::ElementsAre;

std::vector<std::string> idsOf(const std::vector<CardModel>& cards) {
  std::vector<std::string> ids;
  for (const CardModel& card : cards) ids.push_back(card.getCid().text());
  return ids;
}

// Formation 1 has the positions 2, 4 (FC), 8 (AMC), 12, 14 (MC), 18 (DMC), 21 (DL), 22, 24 (DC), 25 (DR), 26.
struct Recommendation : testing::Test {
  Client c;
  OwnCards cards;
};

TEST_F(Recommendation, CardsCanBeSortedByPowerQualityDateOrName) {
  cards.add("Cid3", {"FC"}, 900, {{"c_t", 30}});
  cards.add("bea5", {"FC"}, 500, {{"c_t", 20}});
  cards.add("Ann5", {"FC"}, 700, {{"c_t", 20}});
  cards.add("Dan4", {"FC"}, 700, {{"c_t", 10}});
  const auto sorted = [](SortType by, const CardSelectionRules& pool = {}) {
    return idsOf(getCandidates(Value::record(), by, pool).uniqueCards);
  };
  EXPECT_THAT(sorted(SortType::POWER), ElementsAre("Cid3", "Ann5", "Dan4", "bea5"));
  EXPECT_THAT(sorted(SortType::QUALITY), ElementsAre("Ann5", "bea5", "Dan4", "Cid3"));
  EXPECT_THAT(sorted(SortType::OBTAIN_TIME), ElementsAre("Cid3", "Ann5", "bea5", "Dan4"));
  EXPECT_THAT(sorted(SortType::NAME), ElementsAre("Ann5", "bea5", "Cid3", "Dan4"));
  const CardSelectionRules ofAMode = {
      .mayPlay = [](const CardModel& card) { return card.getCardQuality() > 3; },
      .priority = [](const CardModel& card) { return card.getCid() == "bea5"; }};
  EXPECT_THAT(sorted(SortType::NAME, ofAMode), ElementsAre("bea5", "Ann5", "Dan4"));
}

TEST_F(Recommendation, ListsTheBestCopyOfACardSeparatelyFromItsDuplicates) {
  const Value starter = cards.add("Ann4", {"FC"}, 900);
  cards.add("Bea4", {"FC"}, 500);
  const Value best = cards.add("Bea4", {"FC"}, 500, {{"upAttr", {{"pass", 100}}}, {"c_t", 1}});
  cards.add("Ann4", {"FC"}, 900, {{"upAttr", {{"pass", 500}}}});
  cards.add("Cid4", {"FC"}, 1000);
  cards.lineUp({{"2", starter}});
  for (const SortType by : {SortType::POWER, SortType::OBTAIN_TIME}) {
    const Candidates waiting = getCandidates(PlayerTeamsModel().getCurrentTeam(), by);
    EXPECT_THAT(idsOf(waiting.uniqueCards), testing::UnorderedElementsAre("Bea4", "Cid4"));
    EXPECT_THAT(idsOf(waiting.duplicateCards), ElementsAre("Ann4", "Bea4"));
    for (const CardModel& card : waiting.uniqueCards)
      EXPECT_TRUE(card.getCid() != "Bea4" || card.getPcid() == best);
  }
}

TEST_F(Recommendation, FindsTheStrongestEleven) {
  cards.add("Dan4", {"AMC"}, 100);
  const Value star = cards.add("Ann5", {"FC", "AMC"}, 900), striker = cards.add("Bea4", {"FC"}, 800),
              other = cards.add("Cid4", {"FC"}, 700), weak = cards.add("Dan4", {"AMC"}, 100),
              copy = cards.add("Ann4", {"FC", "AMC"}, 850), keeper = cards.add("Kim4", {"GK"}, 50);
  int number = 0;
  for (const char* code : {"MC", "MC", "DMC", "DL", "DC", "DC", "DR"})
    cards.add("Eva" + std::to_string(number++) + '4', {code}, 500);
  const Value team = getRecommendedTeam(1), init = team["init"];
  EXPECT_EQ(init["8"], star) << "the star must leave the attack to the other forwards";
  EXPECT_THAT((std::vector{init["2"], init["4"]}), testing::UnorderedElementsAre(striker, other));
  EXPECT_EQ(init["26"], keeper) << "a real goalkeeper must be preferred to a strong outfield footballer";
  EXPECT_EQ(team["rep"]["27"], copy) << "the bench may hold another card of a starter";
  EXPECT_EQ(team["rep"]["28"], weak);
  EXPECT_EQ(team["rep"]["29"], 0) << "the bench must not hold the same card twice";
}

TEST_F(Recommendation, FillsTheBenchWithPartnersOfTheStartersFirst) {
  const auto pairUp = [&](const Value& starter, const char* partner, int gain) {
    const std::string sid = std::string("With") + partner;
    tables()["Skills"].set(sid,
                           {{"type", SkillType::PARTNER}, {"cardID2", partner}, {"lvl1", {{"shoot", gain}}}});
    CardModel::owned(starter).getSkills().push({{"sid", sid}, {"lvl", 1}, {"isOpen", true}});
  };
  const Value star = cards.add("Ann4", {"FC"}, 900), keeper = cards.add("Kim4", {"GK"}, 900);
  for (char name = 'a'; name < 'j'; ++name) cards.add(std::string{name, '4'}, {"FC"}, 800);
  const Value strong = cards.add("Cid4", {"FC"}, 700), good = cards.add("Dan4", {"FC"}, 20),
              better = cards.add("Eva4", {"FC"}, 10);
  pairUp(star, "Dan4", 50);
  pairUp(keeper, "Cid4", 50);  // the skill improves shooting, which doesn't help a goalkeeper
  pairUp(star, "Eva4", 100);
  const Value bench = getRecommendedTeam(1)["rep"];
  EXPECT_EQ(bench["27"], better);
  EXPECT_EQ(bench["28"], good);
  EXPECT_EQ(bench["29"], strong);
}

TEST_F(Recommendation, AnOutfieldFootballerCanReplaceAMissingGoalkeeper) {
  for (char name = 'a'; name < 'l'; ++name) cards.add(std::string{name, '4'}, {"FL"}, 900);
  const Value handy = cards.add("Bea4", {"FL"}, 100);
  tables()["Card"]["Bea4"].set("goalkeeping", 50);
  EXPECT_EQ(getRecommendedTeam(1)["init"]["26"], handy);
}

TEST_F(Recommendation, KeepsSubstitutedFootballersOnTheBench) {
  const Value keeper = cards.add("Kim4", {"GK"}, 100), tired = cards.add("Ann4", {"FC"}, 900),
              fresh = cards.add("Bea4", {"FC"}, 800), mid = cards.add("Cid4", {"MC"}, 700);
  cards.add("Dan4", {"FC"}, 999);  // not in the team
  cards.lineUp({{"2", mid}, {"26", fresh}}, {{"28", tired}, {"29", keeper}});
  const Value team = getRecommendedMatchTeam(1, PlayerTeamsModel().getCurrentTeam(), Value::list({tired}));
  EXPECT_EQ(team["init"]["26"], keeper);
  EXPECT_EQ(team["init"]["2"], fresh);
  EXPECT_EQ(team["init"]["12"], mid);
  EXPECT_EQ(team["init"]["4"], 0);
  EXPECT_EQ(team["rep"]["28"], tired);
}

TEST_F(Recommendation, AFormationChangePutsFootballersInPositionsThatSuitThem) {
  const Value winger = cards.add("Ann4", {"FC", "FL"}, 900), striker = cards.add("Bea4", {"AMC", "FC"}, 100),
              lost = cards.add("Cid4", {"GK"}, 100), stays = cards.add("Dan4", {"GK"}, 100);
  const Value init = {{"2", lost}, {"4", winger}, {"8", striker}, {"12", stays}, {"14", 0}, {"18", 0},
                      {"21", 0},   {"22", 0},     {"24", 0},      {"25", 0},     {"26", 0}};
  const Value seats = changeFormation(3, init);  // has 3, 6 and 10 instead of 2, 4 and 8
  EXPECT_EQ(seats.size(), 11u);
  EXPECT_EQ(seats["12"], stays) << "must keep a position that both formations have";
  EXPECT_EQ(seats["3"], striker);
  EXPECT_EQ(seats["6"], winger) << "must leave position 3 to the striker, who can play only there";
  EXPECT_EQ(seats["10"], lost);
  EXPECT_EQ(changeFormation(1, init), init);
}

}  // namespace
}  // namespace club
