#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr RawEndpoint matchOver{"match/match"};

inline constexpr Endpoint videoInfo{"video/info"};
inline constexpr Endpoint videoReplay{"video/video", "vid"};

}  // namespace club::req
