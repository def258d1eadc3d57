// Requests for guild wars: sign-up, guards, attacks and results
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint startWar{"guildWar/startWar", "pos"};
inline constexpr Endpoint buffInfo{"guildWar/buffInfo", "round"};
inline constexpr Endpoint scheduleInfo{"guildWar/scheduleInfo"};
inline constexpr Endpoint getGuildWarInfo{"guildWar/info"};
inline constexpr Endpoint guildWarSign{"guildWar/sign", "level"};
inline constexpr Endpoint getGuildMemberInfo{"guildWar/memberInfo"};
inline constexpr Endpoint getTargetGuardDetail{"guildWar/targetGuardDetail", "pos"};
inline constexpr Endpoint getSelfGuardDetail{"guildWar/selfGuardDetail", "pos"};
inline constexpr Endpoint deployGuard{"guildWar/deploy", "targetPos", "targetPid"};
inline constexpr Endpoint testSign{"guildWar/testSign", "level"};
inline constexpr Endpoint testGroup{"guildWar/testGroup"};
inline constexpr Endpoint testRank{"guildWar/testRank"};
inline constexpr Endpoint getMemberInfo{"guildWar/memberInfo"};
inline constexpr Endpoint getGuildWarAttackInfo{"guildWar/warInfo"};
inline constexpr Endpoint getGuildWarDefenceInfo{"guildWar/guardsInfo"};
inline constexpr Endpoint recentGuildWar{"guildWar/recentGuildWar"};
inline constexpr Endpoint viewGuildWarVideo{"guildWar/viewVideo", "videoID"};
inline constexpr Endpoint viewPlayer{"guildWar/viewPlayer", "pid", "sid"};

}  // namespace club::req
