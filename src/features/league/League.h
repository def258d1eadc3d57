// The league season: its clubs, rounds and table, and how often the manager may still play. It comes with the
// answers to "league/..." and is always right, as all of them lie in one record.
//
//   const League season;
//   if (season.hasEnded()) ...
//   name->say(clubOf(sidesOf(fixture).home.club).name);
//
// Places count from 0, the smaller the better; -1 is none yet.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club::league {

inline constexpr Event<> Changed{"League_Changed"};  // the server has told it anew

// How a club does in a season
struct LeagueStanding {
  Value record;

  bool exists() const { return record.isRecord(); }
  Value club() const { return record["id"]; }
  int position() const { return exists() ? record["pos"].toint() : -1; }
  double points() const { return record["score"].num(); }
  double goals() const { return record["goal"].num(); }
  double difference() const { return record["pwin"].num(); }
};

struct FreeMatches {
  int left;
  Value next;  // when one more comes back; absent if none does
};

struct League {
  const Value data = stored::LeagueInfo.get();  // {base, rounds, standings, next, managers}

  Value base() const { return data["base"]; }
  int level() const { return base()["diff"].toint(); }
  int position() const { return base()["leagueRanking"].toint(); }
  LeagueStanding previousSeason() const { return {base()["preSeason"]}; }
  double income() const { return base()["seasonIncome"].num(); }
  std::vector<double> prizes() const;  // for each final place
  bool hasPrize() const { return base()["isFinal"] == 1; }
  bool hasEnded() const { return hasPrize() || base()["isFinal"] == 2; }
  bool isRunning() const { return hasSponsor() && !hasEnded(); }

  bool hasSponsor() const { return base()["sponserID"].num() != 0; }
  Value sponsor() const;                // rows of `Sponsor`: the signed one,
  std::vector<Value> sponsors() const;  // and those who want to be

  Value rounds() const { return data["rounds"]; }  // lists of fixtures
  int round() const { return base()["currScheduleIndex"].toint(); }
  Value next() const { return data["next"]; }
  Value standings() const { return data["standings"]; }
  LeagueStanding standingOf(const Value& club) const;
  Value managers() const { return data["managers"]; }  // and all others whom the club meets

  FreeMatches free() const;
  int vipMatchCount() const { return base()["extraMaxCount"].toint(); }
  int vipMatchesLeft() const { return vipMatchCount() - base()["extraCnt"].toint(); }
  int bought() const { return base()["buy"].toint(); }
  int purchasableCount() const { return base()["l_buy"].toint(); }
  double price() const;  // of one more match
};

std::string sponsorTerms(const Value& sponsor);  // when he pays

struct LeagueClub {
  Value name, crest;
  bool isOwn = false;
};
LeagueClub clubOf(const Value& id);

struct Side {
  Value club, goals, power;  // no goals before the match
};
struct Sides {
  Side home, away;
};
Sides sidesOf(const Value& fixture);

// Who scores or prepares many goals, in any club
struct BestPlayer {
  Value record;

  Value card() const { return record["cid"]; }
  Value name() const;
  Value club() const { return record["tid"]; }
  Value goals() const { return record["goal"]; }
};

// What a match, or the sponsor's day, has brought in
struct Settlement {
  Value record;

  double homeIncome() const;
  double sponsorMoney() const;
  double money() const { return homeIncome() + sponsorMoney(); }
  int previousPlace() const { return record["leaguePreRanking"].toint(); }
  bool hasImproved() const { return previousPlace() < 0 || previousPlace() > League().position(); }
  Value freePromotionRewards() const { return record["freeAdvance"]; }  // of cards: {pcid, freeAdvance}
};

}  // namespace club::league
