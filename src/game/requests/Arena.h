// Requests for the Talmira League (`arena` in the code): sign-up, line-ups, matches, honours and store
#pragma once

#include "game/requests/LineUp.h"

namespace club::req {

inline constexpr Endpoint arenaInfo{"arena/info"};
inline constexpr Endpoint arenaSign{"arena/sign", "zone"};
inline constexpr Endpoint arenaUnsign{"arena/unsign"};
inline constexpr Endpoint arenaGroupInfo{"arena/groupInfo"};
inline constexpr auto arenaRaceInfo = Endpoint{"arena/nextRaceInfo"}.asQuery();
inline constexpr auto getArenaGroupSchedule = Endpoint{"arena/getArenaGroupScoreAndSchedule"}.asQuery();
inline constexpr auto getArenaKnockoutSchedule = Endpoint{"arena/getArenaOutScheduleBoard"}.asQuery();
inline constexpr Endpoint getArenaPlayersBrief{"arena/arenaBrief"};
inline constexpr auto getArenaOutScheduleBoard = Endpoint{"arena/getArenaOutScheduleBoard"}.asQuery();
inline constexpr Endpoint arenaTestMatch{"arena/testMatch", "groupID", "gameOrder"};
inline constexpr Endpoint buyArenaStore{"arena/buyArenaStore", "id", "num"};
inline constexpr Endpoint arenaGetTeam{"arena/getTeam", "zone"};
Request arenaSaveTeam(const LineUp& lineUp);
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

}  // namespace club::req
