// Requests about the player's own club: name, crest, kits, settings and energy
#pragma once

#include "tessel/Request.h"

namespace club::req {

struct Kits {
  Value home, away, homeGk, awayGk;
  Value small, gkSmall;
  Value spectators;
};

inline constexpr Endpoint setPlayerInfo{"player/info"};
inline constexpr Endpoint playerHomeEvent{"player/homeEvent"};
inline constexpr Endpoint getGsSetting{"player/getGsSetting"};
Request setTeamLogo(const Value& logo);
Request changeTeamLogo(const Value& logo);
inline constexpr Endpoint setTeamName{"player/teamname", "name"};
inline constexpr Endpoint changeTeamName{"player/changeName", "name"};
inline constexpr Endpoint setting{"player/setting"};
Request setTeamUniform(const Kits& kits);
Request changeTeamUniform(const Kits& kits);
inline constexpr Endpoint useSpecificTeam{"player/useSpecificTeam", "ID", "use"};
inline constexpr Endpoint playerShareInfo{"player/shareInfo"};
inline constexpr Endpoint playerGuide{"player/guide", "module", "step"};
inline constexpr Endpoint sampleMatchEnd{"player/samplematch"};
inline constexpr Endpoint getEnterSenceList{"player/getEnterSenceList"};
inline constexpr Endpoint setEnterSenceList{"player/setEnterSenceList", "scene", "enter"};

inline constexpr Endpoint spRecover{"user/spRecover"};
inline constexpr Endpoint getStrengthInfo{"user/getSPInfo"};
inline constexpr Endpoint buyStrength{"user/buySP"};

// The debug console
inline constexpr RawEndpoint remoteDebug_setResult{"remoteDebug/setResult"};
inline constexpr Endpoint remoteDebug_getString{"remoteDebug/getString"};

}  // namespace club::req
