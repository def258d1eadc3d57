// Tests the arena line-ups of clubs that haven't saved one.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <stdexcept>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "sides/LineUps.h"
#include "support/Client.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/arena/Arena.h"

namespace club {
namespace {

constexpr const char* goal = "26";

double powerOf(const TrialClub& club, const Value& team) {
  return displayedPowerOf(sides::makeAccountSide(tables(), team, club.player["cards"]));
}

// Exchanges two cards, of which one can be outside the team.
Value exchanged(const Value& team, const Value& one, const Value& other) {
  const Value changed = team.clone();
  for (const char* seats : {"init", "rep"})
    for (const auto& [place, pcid] : team[seats].entries())
      if (pcid == one || pcid == other) changed[seats].set(place, pcid == one ? other : one);
  return changed;
}

double mostByOneChange(const TrialClub& club, int bestCard, const Value& team) {
  double most = 0;
  for (const auto& [place, starter] : team["init"].entries())
    for (const Value& card : club.player["cards"].items())
      if (const Value keeper = team["init"][goal];  // another card in goal would count half
          starter != keeper && card["pcid"] != keeper &&
          tables()["Card"][card["cid"]]["quality"].num() <= bestCard)
        most = std::max(most, powerOf(club, exchanged(team, starter, card["pcid"])));
  return most;
}

TEST(BestLineUp, CannotBeImprovedByASingleSwap) {
  const Client c;
  for (const int index : {1, 3, 18, 40})
    for (const arena::Tournament& each : arena::tournaments) {
      const TrialClub club = clubOf(managerPid(index));
      const Value team = arenaLineUpOf(club, each.key);
      EXPECT_LE(mostByOneChange(club, each.maxCardQuality, team), powerOf(club, team))
          << each.key << " of manager " << index;
    }
}

// Returns a missing card that would make a starter stronger.
std::string partnerWanted(const TrialClub& club, const Value& team) {
  for (const auto& [place, pcid] : team["init"].entries())
    for (const Value& skill : club.requireCard(pcid)["skills"].items())
      if (const Value partner = tables()["Skills"][skill["sid"]]["cardID2"];
          skill["isOpen"].isTruthy() && partner.isTruthy() && !club.players().has(partner))
        return partner.text();
  throw std::runtime_error("nobody has a partner");
}

TEST(BestLineUp, IncludesAWeakSubstituteWhoStrengthensAStarter) {
  const Client c;
  const TrialClub club(60);
  const Value pcid = club.card(partnerWanted(club, arenaLineUpOf(club, "platinum")))["pcid"];
  const Value bench = arenaLineUpOf(club, "platinum")["rep"];
  EXPECT_TRUE(std::ranges::any_of(benchSlots, [&](int slot) { return bench[std::to_string(slot)] == pcid; }));
}

std::set<std::string> startersOf(const TrialClub& club, const Value& zone) {
  std::set<std::string> players;
  for (const auto& [place, pcid] : arenaLineUpOf(club, zone)["init"].entries())
    players.insert(club.requireCard(pcid)["cid"].text());
  return players;
}

TEST(BestLineUp, NoTwoClubsFieldTheSameElevenInATournament) {
  const Client c;
  for (const arena::Tournament& each : arena::tournaments) {
    std::set<std::set<std::string>> elevens = {startersOf(TrialClub(40), each.key)};
    for (int index = 1; index <= managerCount; ++index)
      elevens.insert(startersOf(clubOf(managerPid(index)), each.key));
    EXPECT_EQ(elevens.size(), managerCount + 1) << each.key;
  }
}

}  // namespace
}  // namespace club
