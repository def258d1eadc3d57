// The arena: four tournaments, each for cards up to a quality and with medals of its own. The club signs up
// for one, is drawn into a group, and plays a season there while the manager looks on.
//
// The server's record of it says how far the own club is. It is one record, and `ArenaChanged` tells of every
// change in it:
//
//   const Season own;
//   if (own.isIn(zone)) go(Schedule, zone.key);
#pragma once

#include <string>
#include <string_view>

#include "game/pay/Currency.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::arena {

struct Zone {
  int number;                // of its pictures, its honours and its red dot
  const char *key, *medals;  // as the server calls it and its currency
  int maxCardQuality;        // the highest quality that may play

  std::string name() const;
  std::string icon() const;
  std::string cup() const;
};
inline constexpr Zone zones[] = {{1, "silver", "silverM", 3},
                                 {2, "gold", "goldenM", 4},
                                 {3, "black", "blackM", 5},
                                 {4, "platinum", "platinumM", 7}};
const Zone& zoneOf(std::string_view key);  // the first for what is none

// How the club stands in a tournament
struct TournamentRecord {
  Value record;

  int score() const { return record["score"].toint(); }
  int bestScore() const { return record["h_score"].toint(); }
  int seasons() const { return record["seasons"].toint(); }
  int titles() const { return record["champCnt"].toint(); }
};

// A row of `ArenaScore`: how a season may end
struct Finish {
  Value id, row;

  std::string name() const { return row["rankName"].text(); }
  int points() const { return row["score"].toint(); }  // that it adds to the score
  Value medals(int stage) const;                       // that it wins in a group of this grade
};

struct Season {
  const Value data = stored::ArenaInfo.get(), own = data["arena"], sign = data["sign"];

  TournamentRecord in(const Zone& zone) const { return {own[zone.key]}; }

  // Until the draw
  bool hasSignedUp() const { return sign["isSign"].isTrue(); }
  bool hasSignedUpFor(const Zone& zone) const { return hasSignedUp() && sign["zone"] == zone.key; }
  Value drawAt() const { return sign["ends"]; }  // for `countDown`; absent if nobody has told

  // From then on
  bool isInGroup() const { return !own["groupID"].text().empty(); }
  bool playsIn(const Zone& zone) const { return isInGroup() && own["zone"] == zone.key; }
  bool isUnread() const { return own["read"] == 0; }  // he hasn't seen the draw yet
  bool isReplayable() const { return own["valid"].isTrue(); }
  bool isRunning() const { return own["state"] == 2; }
  bool hasReward() const { return own["state"] == 3; }
  bool hasCollectedReward() const { return own["state"] == 4; }
  bool isOver() const { return hasReward() || hasCollectedReward(); }
  Value nextMatch() const;  // its row of `ArenaScheduleIndex`, absent before it is drawn
  Value nextMatchAt() const { return own["ends"]; }
  Finish finish() const;
  int stage() const;                               // the grade of its group
  Value grades() const { return data["grades"]; }  // {list: {stage, cnt}, stage}; absent until asked for
};

inline constexpr const char* groupLabels[] = {"A", "B", "C", "D", "E", "F", "G", "H"};
std::string matchName(const Value& stage, int number);  // "Semi-final, Round 2"

// ---- Screens ----

inline constexpr Scene<void(std::string zone)> GroupDraw{"ui/controllers/arena/ArenaAllotTeamCtrl"},
    SeasonRewards{"ui/controllers/arena/ArenaRewardCtrl"};
// Pages are the rows of `ArenaTips`.
inline constexpr int groupRulesPage = 2, knockoutRulesPage = 3;
inline constexpr Scene<void(int page)> ArenaRules{"ui/controllers/arena/ArenaRuleCtrl"};
inline constexpr Scene<void(std::string zone, bool showsOwnMatches)> Schedule{
    "ui/controllers/arena/schedule/ArenaScheduleCtrl"};
// Tabs: "groups", "knockout", "matches"
inline constexpr Scene<void(std::string tab, std::string zone)> Competition{
    "ui/controllers/arena/schedule/ArenaScheduleListCtrl"};
inline constexpr Dialog<void(Value matches)> OwnMatches{"ui/controllers/arena/schedule/PersonScheduleCtrl"};
inline constexpr Scene<void(Value board, std::string zone, std::string type)> ArenaRanks{
    "ui/controllers/arena/rank/ArenaRankMainCtrl"};
inline constexpr Scene<void()> ArenaHonours{"ui/controllers/arena/honor/HonorCtrl"},
    MedalShop{"ui/controllers/arena/store/ArenaStoreCtrl"};
inline constexpr Way<void(std::string zone)> EditArenaTeam{
    "ui/controllers/arena/formation/ArenaFormationEntrance"};
// Another club with its line-up there
inline constexpr Way<void(Value pid, Value sid, std::string zone, bool hidesActions)> ShowRival{
    "ui/controllers/arena/schedule/RivalEntrance"};
bool isOnOtherServer(const Value& sid);  // plays on another server: nothing can be done with him

}  // namespace club::arena
