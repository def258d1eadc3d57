#include <gtest/gtest.h>

#include "emulator/skills/Skilled.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

class TeamRoster : public testing::Test {
 protected:
  TeamRoster() {
    for (int i = 0; i < team.squadSize; ++i) roles.push_back(team.squad[std::size_t(i)].role);
  }

  std::unique_ptr<Match> match = testMatch();
  Team& team = match->playerTeam;
  std::vector<Role> roles;  // as in the match
};

}  // namespace

TEST_F(TeamRoster, TheGoalkeeperGetsHisTeamsFirstId) {
  EXPECT_EQ(team.squad[10].onfieldId, 1);  // the last athlete of the record
  EXPECT_EQ(team.squad[0].onfieldId, 2);
  EXPECT_EQ(match->opponentTeam.squad[10].onfieldId, 12);
  EXPECT_EQ(match->opponentTeam.squad[0].id, team.squadSize + 1);
}

TEST_F(TeamRoster, AGoalkeeperCanBeSubstituted) {
  std::swap(roles[10], roles[12]);
  ASSERT_TRUE(substitute(team, roles));
  EXPECT_EQ(&team.goalkeeper(), &team.squad[12]);
  EXPECT_FALSE(team.squad[10].isOnPitch());
  EXPECT_TRUE(team.hasSubstituted);
  EXPECT_FALSE(team.isCaptainChanged);
}

TEST_F(TeamRoster, AGoalkeeperCanBecomeAForward) {
  std::swap(roles[10], roles[12]);  // the goalkeeper moves to the bench,
  std::swap(roles[0], roles[10]);   // and then into attack
  const int forwardsId = team.squad[0].onfieldId;
  ASSERT_TRUE(substitute(team, roles));
  EXPECT_EQ(team.squad[10].onfieldId, forwardsId);
  EXPECT_FALSE(team.squad[0].isOnPitch());
}

TEST_F(TeamRoster, RejectsRolesThatDontMatchTheFormation) {
  const auto before = team.athletes;
  auto doubled = roles;
  doubled[0] = doubled[1];
  EXPECT_FALSE(substitute(team, doubled));
  EXPECT_FALSE(substitute(team, std::span(roles).first(11)));
  EXPECT_EQ(team.athletes, before);
}

TEST_F(TeamRoster, ASetPieceTakerKeepsTheRoleUntilSubstituted) {
  Athlete &passer = *team.athletes[8], &taker = *team.cornerKickPlayer;
  ASSERT_NE(&passer, &taker);
  passer.skill.init.pass = 500;
  setCachedAbilitiesDirty(passer);
  team.takers.cornerKicker = Role(3);  // 4-4-2 doesn't have this role
  ASSERT_TRUE(substitute(team, roles));
  EXPECT_EQ(team.cornerKickPlayer, &taker);

  std::swap(roles[std::size_t(taker.number - 1)], roles[11]);
  ASSERT_TRUE(substitute(team, roles));
  EXPECT_EQ(team.cornerKickPlayer, &passer) << "the best remaining athlete must take over";
}

TEST_F(TeamRoster, PenaltyMastersGoFirstInAShootOut) {
  Athlete& master = *team.athletes[3];
  addSkill(master, SkillId::PenaltyKickMaster, 100);
  calcRankedPenaltyShootOutAthletes(team);
  EXPECT_EQ(team.rankedPenaltyShootOutAthletes.size(), std::size_t(teamSize));
  EXPECT_EQ(team.rankedPenaltyShootOutAthletes[0], &master);
  EXPECT_EQ(team.rankedPenaltyShootOutAthletes.back(), &team.goalkeeper());

  std::swap(roles[std::size_t(master.number - 1)], roles[11]);
  ASSERT_TRUE(substitute(team, roles));
  EXPECT_EQ(team.rankedPenaltyShootOutAthletes[0], &team.squad[11])
      << "athletes on the bench must not take penalties";
}

}  // namespace emulator
