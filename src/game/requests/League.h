// Requests for the league and for special events
#pragma once

#include "game/requests/LineUp.h"

namespace club::req {

inline constexpr Endpoint leagueIndex{"league/index"};
inline constexpr Endpoint leagueEnter{"league/enter"};
inline constexpr Endpoint leagueSponsor{"league/sponsor", "id"};
inline constexpr Endpoint leagueSchedule{"league/schedule"};
inline constexpr Endpoint leagueSeasonInfo{"league/report"};
inline constexpr Endpoint leagueStartMatch{"league/start"};
inline constexpr Endpoint leagueReward{"league/reward"};
inline constexpr Endpoint leaguRank{"league/rank"};
inline constexpr Endpoint leagueBoard{"league/board", "type"};  // `type`: "shoot" or "assist"
inline constexpr Endpoint leagueNewSeason{"league/newSeason"};
inline constexpr Endpoint leagueBuyChallengeTimes{"league/buy"};

// Special events
inline constexpr Endpoint specificIndex{"specific/index"};
inline constexpr Endpoint specificUpdateMatch{"specific/updateMatch", "matchId"};
inline constexpr Endpoint specificGetTeam{"specific/getTeam", "ptid"};
Request specificSaveTeam(const LineUp& lineUp);
inline constexpr Endpoint specificClearTeam{"specific/clearTeam", "ptid"};
inline constexpr Endpoint specificMatch{"specific/match", "matchId"};
inline constexpr Endpoint specificSweep{"specific/sweep", "matchId"};
inline constexpr Endpoint specificViewTeam{"specific/viewTeam", "pid", "sid", "ptid", optional("matchId")};
inline constexpr Endpoint specificVideo{"specific/video", "vid"};

}  // namespace club::req
