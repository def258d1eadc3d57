// Rules of computer teams, the story, letters and special events. ReferencesTest checks references.
#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <map>
#include <set>
#include <string>

#include "datagen/Tables.h"
#include "emulator/Initializer.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"
#include "libs/Json.h"
#include "rules/Attributes.h"
#include "sides/StoryMatch.h"

namespace club::datagen {
namespace {

std::multiset<std::string> textsOf(const Value& list) {
  std::multiset<std::string> texts;
  for (const Value& item : list.items()) texts.insert(item.text());
  return texts;
}

// ---- teams

TEST(ComputerTeams, HaveElevenStartersAndValidSetPieceTakers) {
  for (const auto& [key, team] : tables()["NPCTeamCard"].entries()) {
    SCOPED_TRACE(key.text());
    std::multiset<std::string> positions;
    std::set<std::string> numbers;
    for (const auto& [card, member] : team["members"].entries()) {
      positions.insert(member["position"].text());
      numbers.insert(member["number"].text());
    }
    EXPECT_EQ(positions, textsOf(tables().row("Formation", team["formationID"])["posArray"]));
    EXPECT_EQ(numbers.size(), 11);
    for (const char* taker : {"captain", "corner", "freeKickPass", "freeKickShoot", "spotKick"})
      EXPECT_TRUE(positions.contains(team[taker].text())) << taker;
  }
}

// Returns the power of the eleven in a match: their attributes times the difficulty, plus the gain by skills.
double powerInMatch(const Value& row) {
  double attributes = 0;
  const Value team = tables().row("NPCTeamCard", row["settingID"]);
  for (const auto& [id, member] : team["members"].entries()) {
    const Value card = tables().row("NPCCard", id);
    for (const std::string_view attribute :
         member["position"].num() == 26 ? GoalKeeperAttribute : NormalPlayerAttribute)
      attributes += card[attribute].num();
  }
  const double skills = row.has("skillNumber") ? row["skillNumber"].num() : 1, level = row["skillLv"].num();
  return attributes * row["difficulty"].num() / 100 *
         (level > 0 ? 1 + skills * 125 * (level + 10) / 10000 : 1);
}

TEST(Opponents, HaveTheStrengthShownToThePlayer) {
  for (const char* table : {"QuestTeam", "LeagueTeam", "GuildChallengeTeam", "NPCGuildTeam"})
    for (const auto& [key, row] : tables()[table].entries())
      EXPECT_NEAR(powerInMatch(row) / row["power"].num(), 1, 0.04) << table << ' ' << key.text();
}

TEST(Opponents, GetStrongerWithEachLeagueLevel) {
  std::map<double, std::pair<double, double>> range;  // of the power, by league level
  for (const auto& [key, team] : tables()["LeagueTeam"].entries()) {
    auto& [least, most] = range.try_emplace(team["leagueLvl"].num(), 1e9, 0).first->second;
    least = std::min(least, team["power"].num());
    most = std::max(most, team["power"].num());
  }
  for (auto level = std::next(range.begin()); level != range.end(); ++level)
    EXPECT_GT(level->second.first, std::prev(level)->second.second) << "league level " << level->first;
}

// ---- the story

TEST(Story, StagesAreLinkedInOrderAndNeverGetMuchEasier) {
  const Value stages = tables()["QuestTeam"];
  std::string before;
  double power = 0;
  for (const auto& [chapter, row] : tables()["QuestBase"].entries()) {
    for (int index = 1; const Value& id : row["questList"].items()) {
      SCOPED_TRACE(id.text());
      const Value stage = stages[id];
      EXPECT_EQ(id.text(), chapter.text() + (index < 10 ? "0" : "") + std::to_string(index));
      EXPECT_EQ(stage["journeyID"].text(), chapter.text());
      EXPECT_EQ(stage["preID"].text(), before);
      if (!before.empty()) EXPECT_EQ(stages[before]["nextID"].text(), id.text());
      EXPECT_GT(stage["power"].num(), 0.96 * power);
      before = id.text();
      power = stage["power"].num();
      ++index;
    }
  }
  EXPECT_EQ(stages[before]["nextID"].text(), "");
}

TEST(Story, SpecialStagesExplainTheirObjective) {
  for (const auto& [id, stage] : tables()["QuestTeam"].entries()) {
    SCOPED_TRACE(id.text());
    const bool special = stage["special"].num() == 1;
    EXPECT_EQ(!stage["specialPass"].text().empty(), special);
    EXPECT_EQ(stage["questCondition"].size() > 0, special);
    const double home = stage["home"].num();
    EXPECT_TRUE(home == 0 || home == 1 || home == 2) << home;
  }
}

// The client finds a line by its number. The numbers continue after the match.
TEST(Story, DialogueLinesAreNumberedWithoutGaps) {
  for (const auto& [stage, talk] : tables()["QuestDesc"].entries()) {
    int number = 0;
    for (const char* position : {"1", "2"})
      for (const Value& line : talk[position].items()) {
        EXPECT_EQ(line["ID"].text(), stage.text() + '_' + std::to_string(++number));
        EXPECT_FALSE(line["textType"].text().empty() || line["text"].text().empty()) << line["ID"].text();
      }
    EXPECT_GT(talk["1"].size(), 0) << stage.text();
  }
}

TEST(Story, TheSimulatorCanStartEveryStage) {
  for (const auto& [stage, row] : tables()["QuestTeam"].entries()) {
    const std::string record = toJson(sides::makeStoryMatchSetup(tables(), stage.text(), 1.25, 1));
    EXPECT_NO_THROW(emulator::makeMatch(emulator::parseInitializer(record))) << stage.text();
  }
}

// ---- letters

TEST(Letters, AskOnlyForFootballersWhoCanBeDrawnOrScouted) {
  for (const auto& [id, letter] : tables()["Letter"].entries()) {
    SCOPED_TRACE(id.text());
    EXPECT_EQ(letter["ID"].text(), id.text());
    const Value wanted = letter["finishCondition"]["card"];
    if (id.num() >= 2) EXPECT_TRUE(wanted.size() >= 2 && wanted.size() <= 4);
    for (const Value& card : wanted.items())
      EXPECT_NE(tables()["Card"][card]["transferCondition"].text(), "condition") << card.text();
    const Value gift = letter["contents"]["card"][0];
    EXPECT_EQ(letter["card"][0].text(), gift["id"].text() + '=' + gift["num"].text());
  }
}

// ---- special events

TEST(SpecialEvents, AtLeastTenCardsSuitEachPositionIfAllNationsAreAllowed) {
  constexpr int fewest = 10;
  for (const auto& [id, match] : tables()["SpecificMatchBase"].entries()) {
    EXPECT_NE(match["coachPage"].text().find("{1}"), std::string::npos) << id.text();
    if (match["nation"].size() > 0) continue;
    for (int index = 1; index <= 9; ++index) {
      const auto positions = textsOf(match["player" + std::to_string(index) + "Location"]);
      const auto skills = textsOf(match["player" + std::to_string(index) + "Skill"]);
      int players = 0;
      for (const auto& [cardId, card] : tables()["Card"].entries()) {
        const auto plays = [&](const Value& letters) {
          const Value numbers = tables()["Letter2NumPos"][letters]["pos"];
          return std::ranges::any_of(numbers.elements(),
                                     [&](const Value& number) { return positions.contains(number.text()); });
        };
        const auto has = [&](const Value& skill) { return skills.contains(skill.text()); };
        players += std::ranges::any_of(card["position"].elements(), plays) &&
                   std::ranges::any_of(card["skill"].elements(), has);
      }
      EXPECT_GE(players, fewest) << id.text() << " place " << index;
    }
  }
}

}  // namespace
}  // namespace club::datagen
