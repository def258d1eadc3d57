// The current season of the player's league. Position 0 is first place, and -1 means no position yet.
#pragma once

#include <vector>

#include "core/EventSystem.h"
#include "rules/AccountConstants.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"

namespace club::league {

inline constexpr Endpoint leagueIndex{"league/index"};
inline constexpr Endpoint leagueEnter{"league/enter"};
inline constexpr Endpoint leagueSponsor{"league/sponsor", "id"};
inline constexpr Endpoint leagueSchedule{"league/schedule"};
inline constexpr Endpoint leagueSeasonInfo{"league/report"};
inline constexpr Endpoint leagueStartMatch{"league/start"};
inline constexpr Endpoint leagueReward{"league/reward"};
inline constexpr Endpoint leagueRank{"league/rank"};
inline constexpr Endpoint leagueBoard{"league/board", "type"};  // `type`: "shoot" or "assist"
inline constexpr Endpoint leagueNewSeason{"league/newSeason"};
inline constexpr Endpoint leagueBuyChallengeTimes{"league/buy"};

inline constexpr Event<> Changed{"League_Changed"};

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
  int count;
  Value nextGainedAt;  // absent if the player has `maxFreeMatches`
};

struct League {
  const Value data = stored::LeagueInfo.get();  // {base, rounds, standings, next, managers, newResult}

  Value base() const { return data["base"]; }
  int level() const { return base()["diff"].toint(); }
  int position() const { return base()["leagueRanking"].toint(); }
  LeagueStanding previousSeasonStanding() const { return {base()["preSeason"]}; }
  double income() const { return base()["seasonIncome"].num(); }
  std::vector<double> prizes() const;
  bool hasPrizeToCollect() const { return base()["isFinal"] == LeagueSeasonState::PrizePending; }
  bool hasEnded() const {
    return hasPrizeToCollect() || base()["isFinal"] == LeagueSeasonState::PrizeCollected;
  }
  bool isRunning() const { return hasSponsor() && !hasEnded(); }

  bool hasSponsor() const { return base()["sponserID"].num() != 0; }
  Value sponsor() const;
  std::vector<Value> sponsors() const;

  Value rounds() const { return data["rounds"]; }
  int roundIndex() const { return base()["currScheduleIndex"].toint(); }
  Value nextFixture() const { return data["next"]; }
  Value standings() const { return data["standings"]; }
  LeagueStanding standingOf(const Value& club) const;
  Value managers() const { return data["managers"]; }

  FreeMatches freeMatches() const;
  int vipMatchLimit() const { return base()["extraMaxCount"].toint(); }
  int vipMatchesLeft() const { return vipMatchLimit() - base()["extraCnt"].toint(); }
  int boughtMatchCount() const { return base()["buy"].toint(); }
  int purchasableMatchesLeft() const { return base()["l_buy"].toint(); }
  double matchPrice() const;  // in diamonds
};

std::string sponsorTerms(const Value& sponsor);

struct LeagueClub {
  Value name, crest;
  bool isOurs = false;
};
LeagueClub findClub(const Value& id);

struct Side {
  Value club, goals, power;
};
struct Sides {
  Side home, away;
};
Sides sidesOf(const Value& fixture);

struct TopFootballer {
  Value record;

  Value card() const { return record["cid"]; }
  Value name() const;
  Value club() const { return record["tid"]; }
  Value count() const { return record["goal"]; }
};

struct Settlement {
  Value record;

  double homeIncome() const;
  double sponsorIncome() const;
  double money() const { return homeIncome() + sponsorIncome(); }
  int positionBeforeMatch() const { return record["leaguePreRanking"].toint(); }
  bool hasMovedUp() const { return positionBeforeMatch() < 0 || positionBeforeMatch() > League().position(); }
  // A list of {pcid, freeAdvance}
  Value freeTrainingSessions() const { return record["freeAdvance"]; }
};

}  // namespace club::league
