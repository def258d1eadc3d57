// Requests for the crusade, a mode that has no screens yet.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint crusadeInfo{"crusade/info"};
inline constexpr Endpoint crusadeStore{"crusade/store"};
inline constexpr RawEndpoint crusadeBuyCard{"crusade/buyCard"};
inline constexpr RawEndpoint crusadeBuyItem{"crusade/buyItem"};
inline constexpr RawEndpoint crusadeMatch{"crusade/match"};
inline constexpr Endpoint crusadeQuestList{"crusade/questList"};
inline constexpr RawEndpoint crusadeReceive{"crusade/crusadeReceive"};
inline constexpr Endpoint crusadeRefreshItem{"crusade/refreshItem"};

}  // namespace club::req
