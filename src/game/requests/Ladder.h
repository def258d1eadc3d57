#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint ladderInfo{"ladder/info"};
inline constexpr Endpoint ladderReward{"ladder/reward"};
inline constexpr Endpoint ladderUpdateRival{"ladder/updateRival"};
inline constexpr Endpoint ladderStart{"ladder/start", "pid"};
inline constexpr Endpoint ladderBuyCd{"ladder/buyCd"};
inline constexpr Endpoint ladderRankList{"ladder/rankList"};
// `season`: "current" (clubs by position), "season" (clubs by score), or the id of a past season
inline constexpr Endpoint ladderRank{"ladder/rank", "season"};
inline constexpr Endpoint ladderStore{"ladder/store"};
inline constexpr Endpoint ladderStoreRefresh{"ladder/storeRefresh"};
inline constexpr Endpoint ladderStoreBuy{"ladder/storeBuy", "slot", "id", "discount", "num"};
inline constexpr Endpoint ladderRecord{"ladder/record"};
inline constexpr Endpoint ladderVideo{"ladder/video", "vid"};
inline constexpr Endpoint ladderSeasonReward{"ladder/seasonReward"};

inline constexpr Endpoint multiRankInfo{"rank/multiRanksInfo"};

}  // namespace club::req
