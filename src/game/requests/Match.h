// Finished matches and stored matches.
#pragma once

#include "tessel/Request.h"

namespace club::req {

// Matches
inline constexpr Forward matchOver{"match/match"};  // takes the complete result

// Videos
inline constexpr Endpoint videoInfo{"video/info"};
inline constexpr Endpoint videoReplay{"video/video", "vid"};

}  // namespace club::req
