// A war of the player's guild. It begins a minute after the sign-up and has six rounds of five minutes. If
// another manager leads the guild, the sign-up is automatic. A guild must capture seven posts to win a round.
// The other members capture six, so that the player can capture the deciding one.
#pragma once

#include <vector>

#include "trial/GameServer.h"
#include "trial/Guilds.h"

namespace club {

struct War {
  TrialClub club;
  GameServer& server;

  enum Phase { NotSigned = 0, Signed = 10, Grouping = 20, Preparing = 30, Fighting = 40, Over = 50 };
  static constexpr int guilds = 7, attacksPerRound = 2;

  // Returns {period, level, signedAt, group, guards, rounds, past, first}. `rounds` has the player's actions
  // in each round, and `first` counts the guild's first places by level.
  Value state() const;
  Phase phase() const;
  int round() const;  // 0 before the first round, `roundCount` + 1 after the last
  double left() const;

  // Level 3 needs two first places at level 2, level 4 needs three at level 3, and so on
  int highestUnlockedLevel() const;
  bool canPlayerAct() const;
  void signUp(int level) const;

  Value roundRecord(int number) const;  // {seized, events, attacks, deployed, buffs}
  // In each round, the player's guild attacks one guild and defends itself against another. `attacked`
  // selects the battle in which the player's guild attacks.
  Value rival(int number, bool attacked) const;
  Value guards(int number, bool attacked) const;
  Value history(int number, bool attacked, const std::string& post) const;
  bool isSeized() const;

  Value battle(int number, int attacker) const;  // `attacker` 0 is the player's guild
  Value schedule(bool isComplete) const;
  Value ranking() const;
  Value group() const;  // the guilds in this war: {gid: {name, eid, ...}}
  Value record() const;

 private:
  double secondsSinceStart() const;

  // How many times the player (`own`) and `others` have seized a post. `before` is how many times the others
  // had already seized different posts.
  struct Seizures {
    int own = 0, others = 0, before = 0;
  };
  std::vector<Seizures> seizures(int number, bool attacked) const;
};

Value firstPlacesByLevel(const TrialClub& club);

}  // namespace club
