#include <gtest/gtest.h>

#include <set>

#include "support/Client.h"
#include "trial/arena/Cup.h"

namespace club {
namespace {

struct TrialCup : testing::Test {
  Client c;
  sides::Rng chance{7};
  Value cup;

  TrialCup() {
    const Value clubs = Value::list();
    for (size_t i = 0; i < cupClubCount; ++i) clubs.push({{"id", std::to_string(i)}, {"sid", 1}});
    cup = newCup(clubs, chance);
  }
  static void play(const Value& match, int goals, int against) {
    match["t1"].set("goal", goals);
    match["t2"].set("goal", against);
  }
};

TEST_F(TrialCup, EachKnockoutStageHalvesTheNumberOfClubs) {
  std::set<std::string> left;
  for (size_t round = 0; round < cupRoundCount; ++round) {
    if (cup["rounds"].size() == round) drawKnockoutRound(cup);
    const Value matches = cup["rounds"][round];
    left.clear();
    for (size_t i = 0; i < matches.size(); ++i) {
      // The club with the lower number is stronger and wins.
      const bool isFirst = matches[i]["t1"]["id"].num() < matches[i]["t2"]["id"].num();
      play(matches[i], isFirst ? 1 : 0, isFirst ? 0 : 1);
      for (const char* side : {"t1", "t2"})
        EXPECT_TRUE(left.insert(matches[i][side]["id"].text()).second) << "no club may play twice in a round";
      const Value tie = round < groupRoundCount ? Value() : knockoutTie(cup, round, i);
      if (tie.size() == (round + 1 == cupRoundCount ? 1u : 2u)) markWinner(tie);
    }
    const size_t there = round < groupRoundCount ? 32 : round < 8 ? 16 : round < 10 ? 8 : round < 12 ? 4 : 2;
    EXPECT_EQ(left.size(), there) << round;
  }
  EXPECT_EQ(cup["rounds"][12][0]["t1"]["id"].num() == 0, cup["rounds"][12][0]["t1"]["advance"] == 1);
}

TEST_F(TrialCup, ClubsLevelOnPointsAreRankedByHeadToHead) {
  const Value group = cup["groups"][0], first = group[0]["id"], second = group[1]["id"];
  EXPECT_EQ(groupTableOf(cup, 0).size(), 0u);
  // The second club beats the first and loses to the last. The last loses all other matches.
  for (size_t round = 0; round < 3; ++round)
    for (size_t i = 0; i < 2; ++i) {
      const Value match = cup["rounds"][round][i], one = match["t1"]["id"], other = match["t2"]["id"];
      const auto meet = [&](size_t a, size_t b) {
        return (one == group[a]["id"] && other == group[b]["id"]) ||
               (one == group[b]["id"] && other == group[a]["id"]);
      };
      const size_t winner = meet(0, 1)                 ? 1
                            : meet(1, 3)               ? 3
                            : meet(0, 2) || meet(0, 3) ? 0
                            : meet(1, 2)               ? 1
                                                       : 2;
      const int goals = winner == 0 ? 5 : 1;
      play(match, one == group[winner]["id"] ? goals : 0, one == group[winner]["id"] ? 0 : goals);
    }
  const Value table = groupTableOf(cup, 0);
  EXPECT_EQ(table[0]["id"], second) << "though the first has more goals";
  EXPECT_EQ(table[1]["id"], first);
  EXPECT_EQ(table[1]["score"], 6);
  EXPECT_EQ(table[1]["pwin"], 9);
}

TEST_F(TrialCup, TiesAreDecidedByAwayGoalsThenPenalties) {
  const auto leg = [](const char* home, int goals, int against, const char* away) -> Value {
    return {{"t1", {{"id", home}, {"goal", goals}}}, {"t2", {{"id", away}, {"goal", against}}}, {"h", 1}};
  };
  const Value tie = Value::list({leg("a", 2, 1, "b"), leg("b", 1, 0, "a")});
  EXPECT_FALSE(isLevel(tie));
  markWinner(tie);
  EXPECT_EQ(tie[1]["t1"]["advance"], 1) << "b has scored away";

  const Value level = Value::list({leg("a", 1, 0, "b"), leg("b", 1, 0, "a")});
  EXPECT_TRUE(isLevel(level));
  level[1]["t1"].set("goal_penalty", 3);
  level[1]["t2"].set("goal_penalty", 4);
  markWinner(level);
  EXPECT_EQ(level[1]["t2"]["advance"], 1);
}

}  // namespace
}  // namespace club
