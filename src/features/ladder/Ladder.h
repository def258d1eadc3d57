// The screens of the ladder. The game's texts call it the Arena.
#pragma once

#include "core/Lang.h"
#include "features/rank/SeasonRanks.h"

namespace club::ladder {

inline constexpr Scene<void()> Ranks{"ui/controllers/ladder/LadderRankMainCtrl"};
inline constexpr Scene<void()> SeasonReward{"ui/controllers/ladder/LadderRewardMainCtrl"};
inline constexpr Scene<void()> MatchRecords{"ui/controllers/ladder/LadderMatchRecordMainCtrl"};
inline constexpr Scene<void()> HonourShop{"ui/controllers/ladder/LadderShopMainCtrl"};
inline constexpr Dialog<void()> DailyRewards{"ui/controllers/ladder/LadderDailyRewardDetailCtrl"};

rank::RankTable seasonTable(const Value& reply);

struct RankRangeMark : RankMark {
  void initView(const Value& row) {
    const Value high = row["rankHigh"], low = row["rankLow"];
    if (high == low) return RankMark::initView(high, "ladder_rank");
    RankMark::initView({});
    number->set(trans("ladder_rewardDetail_rank", high, low));
  }
};

}  // namespace club::ladder
