// The Talmira League, with a tournament in each of four warzones
//
//   const Season season;
//   if (season.playsIn(zone)) go(Schedule, zone.key);
#pragma once

#include <string>
#include <string_view>

#include "game/pay/Currency.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::arena {

struct Zone : Tournament {
  std::string name() const;
  std::string icon() const;
  std::string cup() const;
};
inline constexpr Zone zones[] = {{tournaments[0]}, {tournaments[1]}, {tournaments[2]}, {tournaments[3]}};
const Zone& findZone(std::string_view key);

struct TournamentRecord {
  Value record;

  int score() const { return record["score"].toint(); }
  int bestScore() const { return record["h_score"].toint(); }
  int seasonCount() const { return record["seasons"].toint(); }
  int titleCount() const { return record["champCnt"].toint(); }
};

// A final rank in a tournament, with its rewards
struct Finish {
  Value id, row;

  std::string name() const { return row["rankName"].text(); }
  int points() const { return row["score"].toint(); }
  Value medals(int groupGrade) const;
};

struct Season {
  const Value data = stored::ArenaInfo.get(), record = data["arena"], sign = data["sign"];

  TournamentRecord recordIn(const Zone& zone) const { return {record[zone.key]}; }

  // Before the draw
  bool hasSignedUp() const { return sign["isSign"].isTruthy(); }
  bool hasSignedUpFor(const Zone& zone) const { return hasSignedUp() && sign["zone"] == zone.key; }
  Value groupDrawStartsAt() const { return sign["ends"]; }

  // After the draw
  bool isInGroup() const { return !record["groupID"].text().empty(); }
  bool playsIn(const Zone& zone) const { return isInGroup() && record["zone"] == zone.key; }
  bool hasUnseenGroupDraw() const { return record["read"] == 0; }
  bool canViewResults() const { return record["valid"].isTruthy(); }
  bool isRunning() const { return record["state"] == ArenaSeasonState::Running; }
  bool canCollectReward() const { return record["state"] == ArenaSeasonState::Over; }
  bool hasCollectedReward() const { return record["state"] == ArenaSeasonState::RewardCollected; }
  void markRewardAsCollected() const { record.set("state", ArenaSeasonState::RewardCollected); }
  bool isOver() const { return canCollectReward() || hasCollectedReward(); }
  Value nextMatch() const;  // a row of `ArenaScheduleIndex`, or absent
  bool hasNextMatch() const { return isRunning() && !nextMatch().isAbsent(); }
  Value nextMatchStartsAt() const { return record["ends"]; }
  Finish finish() const;
  int groupGrade() const;
  Value grades() const { return data["grades"]; }  // {list: [{stage, cnt}], stage}
};

bool isOtherServer(const Value& sid);

inline constexpr const char* groupLabels[] = {"A", "B", "C", "D", "E", "F", "G", "H"};
std::string matchName(const Value& stage, int number);  // such as "Semi-final, Round 2"

// ---- Screens ----

inline constexpr Scene<void(std::string zone)> GroupDraw{"ui/controllers/arena/ArenaAllotTeamCtrl"},
    SeasonRewards{"ui/controllers/arena/ArenaRewardCtrl"};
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

inline constexpr Endpoint arenaInfo{"arena/info"};
inline constexpr Endpoint arenaSign{"arena/sign", "zone"};
inline constexpr Endpoint arenaUnsign{"arena/unsign"};
inline constexpr Endpoint arenaGroupInfo{"arena/groupInfo"};
inline constexpr auto arenaRaceInfo = Endpoint{"arena/nextRaceInfo"}.asQuery();
inline constexpr auto getArenaGroupSchedule = Endpoint{"arena/getArenaGroupScoreAndSchedule"}.asQuery();
inline constexpr Endpoint getArenaPlayersBrief{"arena/arenaBrief"};
inline constexpr auto getArenaOutScheduleBoard = Endpoint{"arena/getArenaOutScheduleBoard"}.asQuery();
inline constexpr Endpoint buyArenaStore{"arena/buyArenaStore", "id", "num"};
inline constexpr Endpoint arenaGetTeam{"arena/getTeam", "zone"};
inline constexpr Endpoint arenaClearTeam{"arena/clearTeam", "zone"};
inline constexpr Endpoint arenaHonorInfo{"arena/arenaHonorInfo"};
inline constexpr Endpoint arenaVideo{"arena/arenaVideo", "id"};
inline constexpr Endpoint arenaReceiveHonor{"arena/arenaReceiveHonor", "id"};
inline constexpr Endpoint arenaReceiveReward{"arena/arenaReceiveReward"};
inline constexpr Endpoint arenaQuit{"arena/arenaQuit"};
inline constexpr Endpoint arenaRankInfo{"arena/rankInfo", "zone", "type"};
inline constexpr Endpoint arenaOtherTeam{"arena/viewTeam", "pid", "sid", "zone"};
inline constexpr Endpoint arenaViewMatchTech{"arena/viewMatchTech", "pid", "sid"};
inline constexpr Endpoint playerArenaScheduleBoard{"arena/playerArenaScheduleBoard"};

}  // namespace club::arena
