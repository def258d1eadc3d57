// What the escorts of the trial server have in common: tours for sponsors, and raids on those of others.
#pragma once

#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {

inline constexpr int shareOfARaid = 10;  // in percent
inline constexpr size_t inEscortJournal = 20;

// What the club has on the road, and what it remembers
struct Road {
  SampleAccount club;
  GameServer& server;
  Value state = rememberedOf(club);

  int draw(int most) const;  // chance goes round

  // How often he may still do something today; what is free then costs nothing.
  double left(const char* what, const Value& most) const;
  void count(const char* what) const;

  void keepInJournal(const Value& battle) const;

  // A raid of two matches stands in `raids` between them.
  static Value rememberedOf(const SampleAccount& club);
};

Value sponsorPrices();  // of sponsors, maps and raids

Value payOf(const Value& sponsor, const char* kind);
Value rewardsOf(const Value& sponsor);  // by kind, as a tour shows them

// The tours of others: {express, mapRefreshRemainTime}, and the `cost` of another map
Value mapFor(const Road& road, bool asksForAnother);

}  // namespace club
