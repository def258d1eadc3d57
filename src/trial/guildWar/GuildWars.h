// A war between the player's guild and six others on the trial server.
#pragma once

#include <vector>

#include "trial/GameServer.h"
#include "trial/guild/Guilds.h"

namespace club {

struct War {
  TrialClub club;
  GameServer& server;

  enum Phase { NotSigned = 0, Signed = 10, Grouping = 20, Preparing = 30, Fighting = 40, Over = 50 };
  static constexpr int guildCount = 7, attacksPerRound = 2;
  static constexpr size_t maxPastWars = 2;
  static constexpr int MatchEvent = 1, SeizureEvent = 4;  // values of `genre` in the history of a post

  Value state() const;
  Phase phase() const;
  int currentRound() const;  // 0 before the first round, `roundCount` + 1 after the last
  double secondsUntilNextStep() const;

  int highestUnlockedLevel() const;
  bool canPlayerAct() const;
  void signUp(int level) const;

  Value roundRecord(int round) const;  // {seized, events, attacks, deployed, buffs, maxLosses}
  // In each round, the player's guild attacks one guild (`isAttack`) and is attacked by another.
  Value rival(int round, bool isAttack) const;
  Value guards(int round, bool isAttack) const;
  Value history(int round, bool isAttack, const std::string& post) const;
  void applyDefenceBuff(int round, double percent) const;
  bool isSeized() const;  // whether the player's own post has been captured in this round

  Value battle(int round, int attacker) const;  // `attacker` 0 is the player's guild
  // Unless `isComplete`, contains only the past battles of the player's guild.
  Value schedule(bool isComplete) const;
  Value ranking() const;
  Value group() const;  // the guilds in this war: {gid: {name, eid, ...}}
  Value record() const;
  // The ranking and all battles. Until the groups have been drawn, they are those of the previous war.
  Value rankingAndSchedule() const;

 private:
  double secondsSinceFirstRoundBegan() const;

  // `byOthersOnHigherPosts` counts the attacks that other managers won on posts with higher numbers.
  struct AttacksWon {
    int byPlayer = 0, byOthers = 0, byOthersOnHigherPosts = 0;
  };
  std::vector<AttacksWon> attacksWonPerPost(int round, bool isAttack) const;
};

Value guildWarWinCountsByLevel(const TrialClub& club);

}  // namespace club
