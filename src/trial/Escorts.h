// Shared code of the trial server's escorts: tours for sponsors, and raids on the tours of other managers.
#pragma once

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

// Percentage of a tour's money that a successful raider takes. A guard earns the same percentage
inline constexpr int raidSharePercent = 10;
inline constexpr size_t maxJournalEntries = 20;

// A club's tours, raids and journal
struct EscortState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  int draw(int most) const;  // returns a number from 0 to `most` - 1, in rotation

  // Returns how many more times the player can do `what` today, if `most` is the daily limit
  double remainingToday(const char* what, const Value& most) const;
  void count(const char* what) const;

  void addToJournal(const Value& battle) const;

  // Returns the saved state of the escorts. `raids` contains the player's unfinished raids.
  static Value loadState(const TrialClub& club);
};

Value escortPrices();  // daily limits and prices for sponsors, maps and raids

Value sponsorPay(const Value& sponsor, const char* kind);
Value sponsorRewards(const Value& sponsor);  // returns the rewards for a tour by kind, in the client's format

// Returns the tours of other managers: {express, mapRefreshRemainTime}. If `isRefresh` is true, draws a new
// map, and adds its `cost` to the reply unless the refresh was free.
Value toursFor(const EscortState& escortState, bool isRefresh);

}  // namespace club
