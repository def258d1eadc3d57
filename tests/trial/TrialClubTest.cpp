#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "support/Client.h"
#include "trial/Chance.h"
#include "trial/SampleCard.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

Value ownerOf(const TrialClub& club, const Value& pcid) {
  for (const Value& card : club.player["cards"].items())
    if (card["pcid"] == pcid) return card;
  return {};
}

TEST(TrialClub, HasAValidLineUpAtEveryLevel) {
  Client c;
  std::vector<double> levels;
  for (const int level : {1, 4, 12, 20, 40, 60}) {
    SCOPED_TRACE(level);
    const TrialClub club(level);
    const Value team = club.player["teams"]["teams"][0];
    const Value positions = tables().row("Formation", team["formationID"])["posArray"];
    ASSERT_EQ(team["init"].size(), positions.size());
    double sum = 0;
    for (const Value& position : positions.items()) {
      const Value card = ownerOf(club, team["init"][position]), row = tables()["Card"][card["cid"]];
      EXPECT_EQ(row["position"][0], tables()["Num2LetterPos"][position]) << card["cid"].text();
      EXPECT_EQ(card["lock"].num(), static_cast<double>(LockType::savedLineUpLocks[0].starter));
      sum += card["lvl"].num();
    }
    levels.push_back(sum);
    EXPECT_EQ(team["rep"].size(), benchSlots.size());
    for (const auto& [slot, pcid] : team["rep"].entries())
      EXPECT_EQ(ownerOf(club, pcid)["lock"].num(), static_cast<double>(LockType::savedLineUpLocks[0].bench));
    for (const char* duty : {"captain", "corner", "freeKickPass", "freeKickShoot", "spotKick"})
      EXPECT_TRUE(ownerOf(club, team[duty]).isRecord()) << duty;
  }
  EXPECT_TRUE(std::ranges::is_sorted(levels)) << testing::PrintToString(levels);
}

TEST(TrialClub, HasItsOwnRandomNumbersWhichASavedClubKeeps) {
  Client c;
  const Value weights = {{"a", 1}, {"b", 1}, {"c", 1}};
  const auto draw = [&](const TrialClub& club) {
    std::string results;
    for (int number = 0; number < 40; ++number)
      results += randomKey(club, weights).text() + (randomlyHappens(club, 0.5) ? "1" : "0");
    return results;
  };
  std::set<std::string> allResults;
  for (int minute = 0; minute < 20; ++minute, c.host().time.unixTime += secondsPerMinute) {
    const TrialClub club(1), savedClub(parseJson(toJson(club.state)));
    const std::string results = draw(club);
    EXPECT_EQ(draw(savedClub), results);
    EXPECT_TRUE(allResults.insert(results).second) << "minute " << minute;
  }
}

TEST(TrialClub, EarnsItsFirstStickersAndEquipment) {
  const Client c;
  for (const char* items : {"paster", "pasterPiece", "equips", "equipPieces"}) {
    EXPECT_EQ(TrialClub(1).player[items].size(), 0u) << items;
    EXPECT_GT(TrialClub(2).player[items].size(), 0u) << items;
  }
}

TEST(TrialClub, RejectsACardLevelThatItsUpgradesDoNotAllow) {
  Client c;
  TrialClub club;
  EXPECT_THROW(club.card("Ardoisier4", {.lvl = 31, .upgrade = 2}), std::invalid_argument);
  EXPECT_THROW(club.card("Ardoisier9"), std::invalid_argument);
  const Value star = club.card("Ardoisier4", {.lvl = 30, .upgrade = 2, .skillLv = 99});
  EXPECT_EQ(star["exp"], tables()["CardLevel"]["30"]["cumCardExp"]);
  EXPECT_EQ(star["equips"][0]["eid"].text().front(), '3');
  EXPECT_EQ(star["skills"][1]["lvl"], 10);
  EXPECT_EQ(star["skills"][2]["isOpen"], false);
  EXPECT_GT(star["eqsAttr"]["pass"].num(), 0);
  EXPECT_GT(star["upAttr"]["pass"].num(), 0);
}

TEST(TrialClub, AGoalkeeperAndAnotherFootballerCanWearBadgesOnceTheyAreUnlocked) {
  Client c;
  tables()["LevelLimit"]["medal"].set("playerLevel", 30);
  for (int level = 30; level <= 60; ++level) {
    std::set<bool> wearers;  // true: goalkeepers
    for (const Value& card : TrialClub(level).player["cards"].items()) {
      const Value row = tables()["Card"][card["cid"]];
      if (hasMaxLevelAndUpgrades(card) && maxMedalCount(row["quality"].toint()) > 0)
        wearers.insert(row["position"][0] == "GK");
    }
    EXPECT_EQ(wearers.size(), 2u) << level;
  }
}

}  // namespace
}  // namespace club
