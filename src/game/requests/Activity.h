// Requests for activities, which are temporary events. `type` is the kind of activity.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint activityList{"activity/activityList"};
inline constexpr Endpoint activityRead{"activity/read", "type", "id"};
inline constexpr Endpoint activityReceive{"activity/receive", "type", "id"};
inline constexpr Endpoint activitySign{"activity/sign"};
inline constexpr Endpoint activityFirstPay{"activity/firstPay", "type", "id"};
inline constexpr Endpoint activityCumulativeConsume{"activity/cumulativeConsume", "type", "id"};
inline constexpr Endpoint activityCumulativePay{"activity/cumulativeConsume", "type", "id"};
inline constexpr Endpoint activityCumulativeLogin{"activity/cumulativeLogin", "type", "id"};
inline constexpr Endpoint activityTimeLimitChallenge{"activity/activityTimeLimitChallengeInfo"};
inline constexpr Endpoint activityHalverdCupFight{"activity/activityHalverdCupFight", "subId"};
inline constexpr Endpoint activityTimeLimitChallengeFight{"activity/activityTimeLimitChallengeFight",
                                                          "subId"};
inline constexpr Endpoint activityTimeLimitChallengeReceiveReward{
    "activity/activityTimeLimitChallengeReceiveReward", "type", "id"};
inline constexpr Endpoint activityBuyGrowthPlan{"activity/buyGrowthPlan", "type", "id"};
inline constexpr Endpoint activityBrennorLuckyDraw{"activity/joinDraw", "type", "id"};
inline constexpr Endpoint activityBrennorLuckyDrawResult{"activity/draw", "type", "id"};
inline constexpr Endpoint activityBrennorLuckyDrawReceive{"activity/receiveBrennorReward", "type", "id"};
inline constexpr Endpoint activityBrennorLuckyDrawRedirectLink{"activity/redirectLink", "type", "id"};
inline constexpr Endpoint activityWorldBossMatch{"activity/worldBossMatch", "opponentId"};
inline constexpr Endpoint activityWorldBossPlayerSort{"activity/worldBossPlayerSort"};
inline constexpr Endpoint activityWorldBossServerSort{"activity/worldBossServerSort"};
inline constexpr Endpoint activityWorldBossInfo{"activity/worldBossInfo"};
inline constexpr Endpoint activityWorldBossNPCInfo{"activity/worldBossNPCInfo"};
inline constexpr Endpoint activityWorldBossGrab{"activity/worldBossGrab"};
inline constexpr Endpoint activityWorldBossSweep{"activity/worldBossSweep", "opponentId"};
inline constexpr Endpoint activityReceiveLateGift{"activity/receiveLateGift", "subID"};
inline constexpr Endpoint activitySevenDayLogin{"activity/sevenDayLogin"};
inline constexpr Endpoint activityWorldBossExchangeInfo{"activity/worldBossExchangeInfo", "id"};
inline constexpr Endpoint activityWorldBossExchange{"activity/worldBossExchange", "exchangeId"};
inline constexpr Endpoint dropDoubleInfo{"activity/dropDoubleInfo"};
inline constexpr Endpoint beginnerCarnivalInfo{"activity/activityBeginnerCarnival"};
inline constexpr Endpoint beginnerCarnivalProgressInfo{"activity/activityBeginnerCarnivalTotal", "type",
                                                       "id"};
inline constexpr Endpoint buyGiftBag{"activity/buyGiftBag", "idBox", "num"};

inline constexpr Endpoint luckWheelDial{"luckWheel/dial"};
inline constexpr Endpoint luckWheelBuy{"luckWheel/buy", "cardId", "couponId"};
inline constexpr Endpoint luckWheelRefresh{"luckWheel/refresh"};

inline constexpr Endpoint snatchGacha{"snatch/gacha", "periodId", "gachaType"};
inline constexpr Endpoint snatchReceiveReward{"snatch/receiveReward", "periodId", "rewardId"};

// The betting quiz
inline constexpr Endpoint lotteryStake{"lottery/stake", "matchId", "stakeNumber", "matchResult",
                                       optional("stakeType")};
inline constexpr Endpoint lotteryHistory{"lottery/history"};
inline constexpr Endpoint lotteryBonus{"lottery/bonus", "matchId"};

inline constexpr Endpoint visitGacha{"visit/gacha", "periodId", "gachaType"};
inline constexpr Endpoint visitReceiveChestReward{"visit/receiveChestReward", "periodId", "rewardId"};
inline constexpr RawEndpoint visitRank{"visit/getPlayerVisitRank"};

}  // namespace club::req
