// Requests that save the name, the crest and the kits of the player's club
#pragma once

#include "game/club/Kit.h"
#include "tessel/Request.h"

namespace club::founding {

inline constexpr Endpoint setTeamName{"player/teamname", "name"};
Request setTeamLogo(const Value& logo);
Request setTeamUniform(const Kits& kits);

// These requests change the crest and the kits of a club that has them already.
Request changeTeamLogo(const Value& logo);
// Also removes `logo` from the caller's kits, because the crest may change later.
Request changeTeamUniform(const Kits& kits);

}  // namespace club::founding
