// The league season: its clubs, rounds and table, and how often the manager may still play. It comes with the
// answers to "league/..." and is always right, as all of them lie in one record.
//
//   const League season;
//   if (season.hasEnded()) ...
//   name->say(clubOf(fixture["t1"]["id"]).name);
//
// Places count from 0, the smaller the better; -1 is none yet.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club::league {

inline constexpr Event<> Changed{"League_Changed"};  // the server has told it anew

inline constexpr int clubsInLeague = 8, mostFreeMatches = 4, topLevel = 10;

struct FreeMatches {
  int left;
  Value next;  // when one more comes back; absent if none does
};

struct League {
  const Value data = stored::LeagueInfo.get();  // {base, rounds, standings, next, managers}

  Value base() const { return data["base"]; }
  int level() const { return base()["diff"].toint(); }
  int place() const { return base()["leagueRanking"].toint(); }
  Value previousSeason() const { return base()["preSeason"]; }  // {diff, score, pwin, goal, pos}
  double income() const { return base()["seasonIncome"].num(); }
  std::vector<double> prizes() const;  // for each final place
  bool hasPrize() const { return base()["isFinal"] == 1; }
  bool hasEnded() const { return hasPrize() || base()["isFinal"] == 2; }
  bool isOn() const { return hasSponsor() && !hasEnded(); }

  bool hasSponsor() const { return base()["sponserID"].num() != 0; }
  Value sponsor() const;                // rows of `Sponsor`: the signed one,
  std::vector<Value> sponsors() const;  // and those who want to be

  // A round is a list of fixtures {h, t1, t2}, and a side {id, goal, power}.
  Value rounds() const { return data["rounds"]; }
  int round() const { return base()["currScheduleIndex"].toint(); }
  Value next() const { return data["next"]; }
  Value standings() const { return data["standings"]; }
  Value standingOf(const Value& id) const;
  Value managers() const { return data["managers"]; }  // and all others whom the club meets

  FreeMatches free() const;
  int vipMatches() const { return base()["extraMaxCount"].toint(); }
  int vipMatchesLeft() const { return vipMatches() - base()["extraCnt"].toint(); }
  int bought() const { return base()["buy"].toint(); }
  int forSale() const { return base()["l_buy"].toint(); }
  double price() const;  // of one more match
};

struct LeagueClub {
  Value name, crest;
  bool isOwn = false;
};
LeagueClub clubOf(const Value& id);

struct Sides {
  Value home, away;
};
Sides sidesOf(const Value& fixture);

Value nameOfPlayer(const Value& cid);  // of any club's

// What a match has brought in
double homeIncome(const Value& settlement);
double sponsorMoney(const Value& settlement);

}  // namespace club::league
