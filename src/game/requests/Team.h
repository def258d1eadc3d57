#pragma once

#include "game/requests/LineUp.h"

namespace club::req {

Request saveTeam(const LineUp& lineUp);
inline constexpr Endpoint teamUsed{"team/used", "ptid", "teamType"};
inline constexpr Endpoint teamClear{"team/clear", "ptid", "teamType"};
inline constexpr Endpoint teamIndex{"team/index"};

}  // namespace club::req
