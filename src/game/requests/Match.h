// Matches played, and videos of them.
#pragma once

#include "tessel/Request.h"

namespace club::req {

// Matches
inline constexpr Forward matchOver{"match/match"};  // all that the match came to

// Videos
inline constexpr Endpoint videoInfo{"video/info"};
inline constexpr Endpoint videoReplay{"video/video", "vid"};

}  // namespace club::req
