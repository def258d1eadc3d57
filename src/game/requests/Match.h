// Requests about finished matches, and about stored matches that the player can watch again.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Forward matchOver{"match/match"};  // takes the complete result

inline constexpr Endpoint videoInfo{"video/info"};
inline constexpr Endpoint videoReplay{"video/video", "vid"};

}  // namespace club::req
