// What the escorts of the trial server have in common: tours for sponsors, and raids on those of others.
#pragma once

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

inline constexpr int raidShare = 10;  // in percent
inline constexpr size_t maxJournalEntries = 20;

// What the club has on the road, and what it remembers
struct EscortState {
  TrialClub club;
  GameServer& server;
  Value state = loadState(club);

  int draw(int most) const;  // chance goes round

  // How often he may still do something today; what is free then costs nothing.
  double left(const char* what, const Value& most) const;
  void count(const char* what) const;

  void addToJournal(const Value& battle) const;

  // A raid of two matches stands in `raids` between them.
  static Value loadState(const TrialClub& club);
};

Value sponsorPrices();  // of sponsors, maps and raids

Value sponsorPay(const Value& sponsor, const char* kind);
Value sponsorRewards(const Value& sponsor);  // by kind, as a tour shows them

// The tours of others: {express, mapRefreshRemainTime}, and the `cost` of another map
Value toursFor(const EscortState& road, bool isRefresh);

}  // namespace club
