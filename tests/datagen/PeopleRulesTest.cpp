// Rules of cards, skills, chemistry, stickers and badges. ReferencesTest checks references.
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <map>
#include <set>

#include "datagen/Tables.h"
#include "rules/Attributes.h"
#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

bool keeps(const Value& card) { return card["position"][0].text() == "GK"; }

bool isChemistry(const Value& skill) { return skill["type"].num() == SkillType::PARTNER; }

bool isDrawn(const Value& card) {
  return card["valid"].num() == 1 && card["packageWeight"].num() > 0 && card["qualitySpecial"].num() == 0;
}

template <class Check>
void eachRow(const char* table, const Check& check) {
  for (const auto& [key, row] : tables()[table].entries()) {
    SCOPED_TRACE(std::string(table) + ' ' + key.text());
    check(key.text(), row);
  }
}

TEST(Cards, ACardsIdIsItsFootballersIdFollowedByItsQuality) {
  eachRow("Card", [](const std::string& id, const Value& card) {
    EXPECT_EQ(card["ID"].text(), id);
    EXPECT_EQ(card["baseID"].text() + card["quality"].text(), id);
    EXPECT_TRUE(std::isupper(static_cast<unsigned char>(id.front())));
    EXPECT_TRUE(std::all_of(id.begin() + 1, id.end() - 1, [](unsigned char c) { return std::islower(c); }));
  });
}

TEST(Cards, CardsOfTheSameQualityHaveSimilarAttributeTotals) {
  constexpr int sums[] = {0, 12, 18, 27, 40, 60, 85, 115};
  eachRow("Card", [&](const std::string&, const Value& card) {
    double used = 0, unused = 0;
    for (const std::string_view attribute : keeps(card) ? GoalKeeperAttribute : NormalPlayerAttribute) {
      EXPECT_GE(card[attribute].num(), 1) << attribute;
      used += card[attribute].num();
    }
    for (const std::string_view attribute : keeps(card) ? NormalPlayerAttribute : GoalKeeperAttribute)
      unused += card[attribute].num();
    const int sum = sums[static_cast<int>(card["quality"].num())];
    EXPECT_NEAR(used, sum, 0.1 * sum + 0.5);
    EXPECT_EQ(unused, 5);
  });
}

TEST(Cards, EverySkillCanBeUnlocked) {
  const Value upgrades = tables()["Upgrade"], skills = tables()["Skills"];
  eachRow("Card", [&](const std::string& id, const Value& card) {
    const Value own = card["skill"];
    const int quality = static_cast<int>(card["quality"].num());
    EXPECT_EQ(own.size(), static_cast<size_t>(std::min(quality, 6)));
    std::set<std::string> different;
    for (size_t slot = 1; slot <= own.size(); ++slot) {
      const std::string skill = own[slot - 1].text();
      different.insert(skill);
      EXPECT_FALSE(isChemistry(skills[skill]) && (skill != "C" + id || slot < own.size())) << skill;
      bool opens = false;
      for (int upgrade = 1; upgrade <= tables().row("CardQuality", quality)["upgrade"].num(); ++upgrade)
        opens |= upgrades[std::to_string(upgrade)]["skillUnlock"].num() == static_cast<double>(slot);
      EXPECT_TRUE(opens) << "slot " << slot;
    }
    EXPECT_EQ(different.size(), own.size());
  });
}

TEST(Cards, EachUpgradeNeedsFourPiecesOfEquipment) {
  eachRow("Card", [](const std::string&, const Value& card) {
    const Value plan = card["equipBase"];
    EXPECT_EQ(plan.size(),
              static_cast<size_t>(tables().row("CardQuality", card["quality"])["upgrade"].num()));
    for (const auto& [stage, worn] : plan.entries()) {
      EXPECT_EQ(worn.size(), 4u);
      for (size_t slot = 0; slot < worn.size(); ++slot) {
        const std::string equipment = worn[slot]["eid"].text();
        EXPECT_EQ(worn[slot]["slot"].num(), static_cast<double>(slot));
        EXPECT_EQ(equipment.substr(0, 1), stage.text());
        // Each upgrade raises the card's highest level by ten.
        const double cap =
            std::min(tables().row("CardQuality", card["quality"])["maxLvl"].num(), 10 * stage.num());
        EXPECT_LE(tables()["Equipment"][equipment]["cardLvl"].num(), cap) << equipment;
      }
    }
  });
}

TEST(Cards, EveryCardCanBeObtained) {
  const Value access = tables()["CardAccess"];
  eachRow("Card", [&](const std::string& id, const Value& card) {
    EXPECT_TRUE(isDrawn(card) || card["transferCondition"].num() > 0 || access.has(id));
    EXPECT_FALSE(card["qualitySpecial"].num() == 1 && card["packageWeight"].num() > 0)
        << "a plus card must never be drawn";
  });
}

TEST(Cards, EveryPositionAndEveryQualityHasAtLeast20Cards) {
  std::map<std::string, int> positions;
  std::map<int, int> drawn;
  eachRow("Card", [&](const std::string&, const Value& card) {
    for (const Value& position : card["position"].items()) ++positions[position.text()];
    drawn[static_cast<int>(card["quality"].num())] += isDrawn(card);
  });
  for (const auto& [position, row] : tables()["Letter2NumPos"].entries())
    EXPECT_GE(positions[position.text()], 20) << position.text();
  for (int quality = 1; quality <= 7; ++quality) EXPECT_GE(drawn[quality], 20) << "quality " << quality;
}

TEST(Cards, EveryFootballerHasAUniqueProfile) {
  std::map<std::string, std::string> tellers;
  eachRow("Card", [&](const std::string&, const Value& card) {
    const std::string story = card["profile"].text(), player = card["baseID"].text();
    EXPECT_GE(story.size(), 20u);
    EXPECT_EQ(tellers.try_emplace(story, player).first->second, player)
        << "two footballers have the same profile";
  });
}

TEST(Skills, HaveAValueForEachPlaceholderInTheirDescription) {
  eachRow("Skills", [](const std::string& id, const Value& skill) {
    for (int level = 1; level <= valuesPerSeries; ++level) {
      const std::string at = std::to_string(level);
      ASSERT_TRUE(skill.has("lvl" + at) && skill.has("priceUp" + at));
      ASSERT_TRUE(isChemistry(skill) || skill.has("power" + at));
      if (skill["type"].num() == SkillType::EVENT) {
        ASSERT_EQ(skill["lvl" + at].size(), skill["desc2"].size());
      }
    }
    if (isChemistry(skill)) return;
    EXPECT_EQ(skill["skillID"].text(), id);
    EXPECT_FALSE(!skill["desc3"].text().empty() && !skill["desc4"].text().empty());
    // The screen replaces x and y with the values, and then deletes all other letters x and y.
    std::string shown;
    for (size_t i = 0; i < skill["desc2"].size(); ++i) {
      shown += skill["desc2"][i].text();
      EXPECT_EQ(std::ranges::count(shown, i == 0 ? 'x' : 'y'), 1) << shown;
    }
  });
}

TEST(Skills, ShowTheCorrectPercentageAtEachLevel) {
  struct Case {
    const char *skill, *level;
    std::vector<std::string> shown;
  };
  const Case cases[] = {
      {"A01", "lvl1", {"55"}},       {"A01", "lvl100", {"550"}}, {"A07", "lvl1", {"6.6", "1.1"}},
      {"A07", "lvl5", {"9", "1.5"}}, {"F02", "lvl1", {"155"}},   {"F02", "lvl100", {"650"}},
      {"F05", "lvl1", {"133"}},      {"F05", "lvl100", {"430"}}, {"G01", "lvl1", {"3.3"}},
      {"M02", "lvl1", {"8", "4"}},   {"M15", "lvl3", {"99"}},    {"M15", "lvl4", {"100"}},
  };
  for (const auto& [skill, level, shown] : cases) {
    Value expected = Value::list();
    for (const std::string& text : shown) expected.push(text);
    EXPECT_EQ(tables()["Skills"][skill][level], expected) << skill << ' ' << level;
  }
  EXPECT_EQ(tables()["Skills"]["A01"]["power1"].num(), 1375);
  EXPECT_EQ(tables()["Skills"]["A01"]["priceUp100"].num(), 5000000);
}

TEST(Skills, HaveAValueForEveryPossibleLevel) {
  double fromSticker = 0, fromMedals = 0;
  eachRow("Paster", [&](const std::string&, const Value& row) {
    fromSticker = std::max(fromSticker, row["skillLv"].num());
  });
  eachRow("Medal", [&](const std::string&, const Value& row) {
    fromMedals = std::max(fromMedals, row["additionalSkillLevelUp"].num());
  });
  constexpr int medals = 5;
  eachRow("CardQuality", [&](const std::string&, const Value& quality) {
    const double cap = tables().row("Upgrade", quality["upgrade"])["skillMaxLvl"].num();
    EXPECT_LE(
        cap + quality["ascend"].num() * quality["ascendSkillLvl"].num() + fromSticker + medals * fromMedals,
        valuesPerSeries);
  });
}

TEST(Skills, ChemistrySkillsPairTwoDifferentFootballers) {
  const Value cards = tables()["Card"], skills = tables()["Skills"];
  eachRow("Skills", [&](const std::string& id, const Value& skill) {
    if (!isChemistry(skill)) return;
    const std::string own = skill["cardID"].text(), partner = skill["cardID2"].text();
    EXPECT_EQ(id, "C" + own);
    EXPECT_TRUE(skills.has("C" + partner));
    EXPECT_NE(cards[own]["baseID"].text(), cards[partner]["baseID"].text());
    EXPECT_EQ(cards[partner]["valid"].num(), 1);
    EXPECT_GE(cards[own]["quality"].num(), 3);
    EXPECT_EQ(cards[own]["skill"][cards[own]["skill"].size() - 1].text(), id);
  });
}

TEST(ChemistryGroups, AllMembersListEachOther) {
  std::set<double> ids;
  const Value all = tables()["PlayerChemical"];
  eachRow("PlayerChemical", [&](const std::string& card, const Value& entries) {
    for (const Value& entry : entries.items()) {
      EXPECT_TRUE(ids.insert(entry["ID"].num()).second) << "this id is used twice";
      const Value friends = entry["cids"];
      EXPECT_EQ(entry["chemicalBonus"].num(), 25 + 5 * static_cast<double>(friends.size()));
      EXPECT_TRUE(friends.size() >= 2 && friends.size() <= 5);
      for (const Value& other : friends.items()) {
        bool listsUs = false;
        for (const Value& theirs : all[other.text()].items())
          for (const Value& name : theirs["cids"].items())
            listsUs |= name.text() == card && theirs["chemicalName"] == entry["chemicalName"];
        EXPECT_TRUE(listsUs) << other.text();
      }
    }
  });
}

TEST(Stickers, EachStickerEitherFitsEveryCardOrListsTheCardsItFits) {
  eachRow("Paster", [](const std::string& id, const Value& sticker) {
    EXPECT_EQ(sticker["ID"].text(), id);
    EXPECT_EQ(sticker["all"].num() == 1, sticker["cardID"].size() == 0);
    constexpr double honour = 3;
    EXPECT_EQ(sticker["type"].num() == honour, sticker["skill"].text().empty());
  });
}

// Otherwise an upgraded badge would lose its place on the card. The quality must rise, so that a chain of
// upgrades ends.
TEST(Badges, KeepTheirShapeWhenUpgraded) {
  const Value medals = tables()["Medal"];
  eachRow("Medal", [&](const std::string&, const Value& medal) {
    const Value upgraded = medals[medal["medalAdvanced"].text()],
                blessed = medals[medal["medalBlessAdvanced"].text()];
    if (!upgraded.isAbsent()) {
      EXPECT_EQ(upgraded["medalType"], medal["medalType"]);
      EXPECT_GT(upgraded["quality"].num(), medal["quality"].num());
      EXPECT_EQ(medal["medalAdvancedConsume"].size(), 1u);
    }
    if (!blessed.isAbsent()) {
      EXPECT_EQ(blessed["medalType"], medal["medalType"]);
      EXPECT_GT(blessed["blessSkillLevel"].num(), medal["blessSkillLevel"].num());
    }
    const auto allows = [&](const char* operation) {
      return std::ranges::any_of(medal["medalState"].elements(),
                                 [&](const Value& state) { return state.text() == operation; });
    };
    EXPECT_EQ(allows("1"), !upgraded.isAbsent());
    EXPECT_EQ(allows("2"), !blessed.isAbsent());
    EXPECT_EQ(allows("3"), medal["blessSkillLevel"].num() > 0);
  });
}

}  // namespace
}  // namespace club::datagen
