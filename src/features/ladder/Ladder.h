// The screens and requests of the ladder. The game's texts call it the Arena.
#pragma once

#include "core/Lang.h"
#include "features/rank/SeasonRanks.h"
#include "tessel/Request.h"

namespace club::ladder {

inline constexpr Scene<void()> Ranks{"ui/controllers/ladder/LadderRankMainCtrl"};
inline constexpr Scene<void()> SeasonReward{"ui/controllers/ladder/LadderRewardMainCtrl"};
inline constexpr Scene<void()> MatchRecords{"ui/controllers/ladder/LadderMatchRecordMainCtrl"};
inline constexpr Scene<void()> HonourShop{"ui/controllers/ladder/LadderShopMainCtrl"};
inline constexpr Dialog<void()> DailyRewards{"ui/controllers/ladder/LadderDailyRewardDetailCtrl"};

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

rank::RankTable seasonTable(const Value& reply);

struct RankRangeMark : RankMark {
  void initView(const Value& row) {
    const Value high = row["rankHigh"], low = row["rankLow"];
    if (high == low) return RankMark::initView(high, "ladder_rank");
    RankMark::initView({});
    number->set(trans("ladder_rewardDetail_rank", high, low), high.text() + "-" + low.text());
  }
};

}  // namespace club::ladder
