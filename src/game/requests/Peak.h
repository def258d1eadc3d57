// Requests for the peak series, in which managers compete with three teams each.
#pragma once

#include "game/requests/LineUp.h"

namespace club::req {

inline constexpr Endpoint peakInfo{"peak/info"};
inline constexpr Endpoint peakReceivePeakPoint{"peak/receivePeakPoint"};
inline constexpr Endpoint peakNewOpponent{"peak/newOpponent"};
Request peakSwapTeam(const Value& placeOfTeam1, const Value& placeOfTeam2, const Value& placeOfTeam3);
Request peakHideTeam(const Value& showsTeam1, const Value& showsTeam2, const Value& showsTeam3);
inline constexpr Endpoint peakCanSweepChallenge{"peak/canSweepChallenge"};
inline constexpr Endpoint peakRecordList{"peak/recordList"};
inline constexpr Endpoint peakViewVideo{"peak/viewVideo", "videoId"};
Request peakSaveTeam(const LineUp& lineUp);
inline constexpr Endpoint peakRank{"peak/rank"};
inline constexpr Endpoint peakSeasonRank{"peak/seasonRank"};
inline constexpr Endpoint peakClearTeam{"peak/clearTeam", "ptid"};
inline constexpr Endpoint peakCheckOpen{"peak/checkOpen"};
inline constexpr Endpoint peakViewOpponent{"peak/viewOpponent", "sid", "pid"};
inline constexpr Endpoint peakInitChallenge{"peak/initChallenge", "pid"};
inline constexpr Endpoint peakChallenge{"peak/challenge", "pid", "challengeId", "challengeOrder"};
inline constexpr Endpoint peakSweepChallenge{"peak/sweepChallenge", "pid", "challengeId", "challengeOrder"};
inline constexpr Endpoint peakChallengeOver{"peak/challengeOver", "pid", "challengeId"};
inline constexpr Endpoint peakResetPlayCd{"peak/resetPlayCd"};
inline constexpr Endpoint peakShop{"peak/shop"};
inline constexpr Endpoint peakExchangeNormalItem{"peak/exchangeNormalItem", "itemId", "num"};
inline constexpr Endpoint peakExchangeMysteryBox{"peak/exchangeMysteryBox", "financeType", "num"};
inline constexpr Endpoint peakShopRefresh{"peak/shopRefresh"};
inline constexpr Endpoint peakDailyTaskInfo{"peak/dailyTaskInfo"};
inline constexpr Endpoint peakReceiveDailyTaskReward{"peak/receiveDailyTaskReward", "taskId"};
inline constexpr Endpoint peakBuyChallengeTimes{"peak/buyChallenge"};

}  // namespace club::req
