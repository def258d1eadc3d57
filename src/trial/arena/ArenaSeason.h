// A season of the trial server's arena.
#pragma once

#include "trial/arena/Arena.h"
#include "trial/arena/Cup.h"

namespace club {

inline constexpr const char* arenaGroupLetters = "ABCDEFGH";

struct ArenaSeason {
  TrialClub club;

  Value arenaState() const { return arenaStateOf(club); }
  Value seasonRecord() const { return arenaState()["season"]; }
  Value signUpRecord() const { return arenaState()["sign"]; }
  Value cup() const { return seasonRecord()["cup"]; }
  Value ownId() const { return club.info["_id"]; }

  bool isPlaying() const { return seasonRecord().has("zone"); }
  bool isOver() const { return seasonRecord().has("finish"); }
  size_t playedRoundCount() const { return static_cast<size_t>(seasonRecord()["played"].toint()); }
  double kickOffAt(size_t round) const {
    constexpr double matchInterval = 60;
    return seasonRecord()["drawn"].num() + matchInterval * static_cast<double>(round + 1);
  }
};

size_t ownGroupIndex(const ArenaSeason& season);

void catchUp(const ArenaSeason& season);

Value signUp(const ArenaSeason& season, const Value& zone);
Value withdraw(const ArenaSeason& season);
Value collect(const ArenaSeason& season);
Value quit(const ArenaSeason& season);

}  // namespace club
