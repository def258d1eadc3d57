// The war of the player's guild. It begins a minute after somebody has signed up, which others who lead it do
// every day, and its six rounds take five minutes each. Up to six colleagues take a post each in every round.
// What the player seizes counts besides, so that he decides it by a seventh; of his own guild three are lost.
#pragma once

#include <vector>

#include "trial/GameServer.h"
#include "trial/Guilds.h"

namespace club {

struct War {
  TrialClub club;
  GameServer& server;

  enum Phase { NotSigned = 0, Signed = 10, Grouping = 20, Preparing = 30, Fighting = 40, Over = 50 };
  static constexpr int guilds = 7, attacksARound = 2;

  // Each guild has its own: {period, level, signedAt, group, guards, past, first}, and what the player did by
  // the rounds.
  Value state() const;
  Phase phase() const;
  int round() const;    // that is fought; 0 before the first, and one more than there are after the last
  double left() const;  // of the phase, or of the round

  int openLevel() const;          // the highest: each takes some first places at the one below
  bool hasWaitingReward() const;  // to attack, or to sign up
  void signUp(int level) const;

  Value roundRecord(int number) const;            // {seized, events, attacks, deployed, buffs}
  Value rival(int number, bool attacked) const;   // the guild on the other side
  Value guards(int number, bool attacked) const;  // `attacked`: those of the rival
  Value history(int number, bool attacked, const std::string& post) const;
  bool isSeized() const;  // the player's own post in this round

  Value battle(int number, int attacker) const;  // by its place in the group; the own guild is the first
  Value schedule(bool all) const;  // with all battles, or the own guild's in rounds that are over
  Value ranking() const;
  Value group() const;   // {name, eid, ...} by id
  Value record() const;  // of a war that is over

 private:
  double secondsSinceStart() const;

  // Of a post: by the player, by others, and how many these had made before
  struct Seizures {
    int own = 0, others = 0, before = 0;
  };
  std::vector<Seizures> seizures(int number, bool attacked) const;
};

// How often guilds have come first with the player among them, by the level
Value initialRanking(const TrialClub& club);

}  // namespace club
