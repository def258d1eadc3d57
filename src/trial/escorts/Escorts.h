// The trial server's sponsor tours, and raids on the tours of other managers.
#pragma once

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int raidSharePercent = 10;
inline constexpr size_t maxJournalEntries = 20;

struct EscortState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  int nextNumberBelow(int limit) const;  // not random, but spread evenly

  Value today() const;
  double remainingToday(const char* counterName, const Value& limit) const;
  void count(const char* counterName) const;

  double secondsUntilArrival(const Value& tour) const;
  void addToJournal(const Value& battle) const;

  static Value loadState(const TrialClub& club);
};

Value escortLimitsAndPrices();

Value sponsorRewardOfKind(const Value& sponsor, const char* kind);
Value sponsorRewards(const Value& sponsor);
double raidedMoney(const Value& sponsor);  // a raider gets this much of a tour's money, and so does a guard

// `wantsNewTours` replaces the tours that the player can raid, which may cost diamonds.
Value offerToursToRaid(const EscortState& escortState, bool wantsNewTours);

}  // namespace club
