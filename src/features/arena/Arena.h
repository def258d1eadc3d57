// The Talmira League. It has four warzones, each with its own medals and maximum card quality. The club signs
// up for one warzone, and the server plays the matches.
//
// `ArenaChanged` is sent when the season's data changes.
//
//   const Season own;
//   if (own.playsIn(zone)) go(Schedule, zone.key);
#pragma once

#include <string>
#include <string_view>

#include "game/pay/Currency.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::arena {

struct Zone {
  int number;
  const char *key, *medals;
  int maxCardQuality;

  std::string name() const;
  std::string icon() const;
  std::string cup() const;
};
inline constexpr Zone zones[] = {{1, "silver", "silverM", 3},
                                 {2, "gold", "goldenM", 4},
                                 {3, "black", "blackM", 5},
                                 {4, "platinum", "platinumM", 7}};
const Zone& findZone(std::string_view key);

struct TournamentRecord {
  Value record;

  int score() const { return record["score"].toint(); }
  int bestScore() const { return record["h_score"].toint(); }
  int seasons() const { return record["seasons"].toint(); }
  int titles() const { return record["champCnt"].toint(); }
};

struct Finish {
  Value id, row;

  std::string name() const { return row["rankName"].text(); }
  int points() const { return row["score"].toint(); }
  Value medals(int stage) const;  // medals won in a group of grade `stage`
};

struct Season {
  const Value data = stored::ArenaInfo.get(), own = data["arena"], sign = data["sign"];

  TournamentRecord in(const Zone& zone) const { return {own[zone.key]}; }

  // Before the draw
  bool hasSignedUp() const { return sign["isSign"].isTrue(); }
  bool hasSignedUpFor(const Zone& zone) const { return hasSignedUp() && sign["zone"] == zone.key; }
  Value groupDrawTime() const { return sign["ends"]; }

  // After the draw
  bool isInGroup() const { return !own["groupID"].text().empty(); }
  bool playsIn(const Zone& zone) const { return isInGroup() && own["zone"] == zone.key; }
  bool hasUnseenGroupDraw() const { return own["read"] == 0; }
  bool canReplayMatches() const { return own["valid"].isTrue(); }
  bool isRunning() const { return own["state"] == 2; }
  bool canCollectReward() const { return own["state"] == 3; }
  bool hasCollectedReward() const { return own["state"] == 4; }
  bool isOver() const { return canCollectReward() || hasCollectedReward(); }
  Value nextMatch() const;  // a row of `ArenaScheduleIndex`; absent until the next match is known
  Value nextMatchTime() const { return own["ends"]; }
  Finish finish() const;
  int stage() const;  // the grade of the club's group
  // How many of the group's clubs have each grade: {list: [{stage, cnt}], stage}. Absent until requested.
  Value grades() const { return data["grades"]; }
};

inline constexpr const char* groupLabels[] = {"A", "B", "C", "D", "E", "F", "G", "H"};
std::string matchName(const Value& stage, int number);  // such as "Semi-final, Round 2"

// ---- Screens ----

inline constexpr Scene<void(std::string zone)> GroupDraw{"ui/controllers/arena/ArenaAllotTeamCtrl"},
    SeasonRewards{"ui/controllers/arena/ArenaRewardCtrl"};
// Page numbers are row ids in the table `ArenaTips`.
inline constexpr int groupRulesPage = 2, knockoutRulesPage = 3;
inline constexpr Scene<void(int page)> ArenaRules{"ui/controllers/arena/ArenaRuleCtrl"};
inline constexpr Scene<void(std::string zone, bool showsOwnMatches)> Schedule{
    "ui/controllers/arena/schedule/ArenaScheduleCtrl"};
// `tab` is "groups", "knockout" or "matches".
inline constexpr Scene<void(std::string tab, std::string zone)> Competition{
    "ui/controllers/arena/schedule/ArenaScheduleListCtrl"};
inline constexpr Dialog<void(Value matches)> OwnMatches{"ui/controllers/arena/schedule/PersonScheduleCtrl"};
inline constexpr Scene<void(Value board, std::string zone, std::string type)> ArenaRanks{
    "ui/controllers/arena/rank/ArenaRankMainCtrl"};
inline constexpr Scene<void()> ArenaHonours{"ui/controllers/arena/honor/HonorCtrl"},
    MedalShop{"ui/controllers/arena/store/ArenaStoreCtrl"};
inline constexpr Route<void(std::string zone)> EditArenaTeam{
    "ui/controllers/arena/formation/ArenaFormationEntrance"};
inline constexpr Route<void(Value pid, Value sid, std::string zone, bool hidesActions)> ShowRival{
    "ui/controllers/arena/schedule/RivalEntrance"};
bool isOtherServer(const Value& sid);

}  // namespace club::arena
