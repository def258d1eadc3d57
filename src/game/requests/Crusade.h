// Requests for the crusade, a mode that has no screens yet.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint crusadeInfo{"crusade/info"};
inline constexpr Endpoint crusadeStore{"crusade/store"};
inline constexpr Forward crusadeBuyCard{"crusade/buyCard"};
inline constexpr Forward crusadeBuyItem{"crusade/buyItem"};
inline constexpr Forward crusadeMatch{"crusade/match"};
inline constexpr Endpoint crusadeQuestList{"crusade/questList"};
inline constexpr Forward crusadeReceive{"crusade/crusadeReceive"};
inline constexpr Endpoint crusadeRefreshItem{"crusade/refreshItem"};

}  // namespace club::req
