// The requests that several features or layers send. All others are declared by their features.
#pragma once

#include "tessel/Request.h"

namespace club::req {

// The account
inline constexpr Endpoint mail = Endpoint{"mail/"}.asPrivate();
inline constexpr Endpoint playerHomeEvent{"player/homeEvent"};
inline constexpr Endpoint spRecover{"user/spRecover"};  // the energy, and when it will be full
inline constexpr Endpoint getFeatureStates{"player/getEnterSenceList"};
inline constexpr Endpoint setFeatureState{"player/setEnterSenceList", "scene", "enter"};
inline constexpr Endpoint playerLetterInfo = Endpoint{"letter/info"}.asPrivate();
inline constexpr Endpoint equipIncorporate{"equip/incorporate", "eid"};

// Matches and drills
inline constexpr Endpoint questInfo{"quest/info"};
inline constexpr Endpoint teamIndex{"team/index"};
inline constexpr RawEndpoint matchOver{"match/match"};
inline constexpr Endpoint littleGamePlay{"littleGame/play", "gameID", "pcid", "result"};

// Activities. `type` is the kind of activity.
inline constexpr Endpoint activityReceive{"activity/receive", "type", "id"};
inline constexpr Endpoint activityTimeLimitChallengeFight{"activity/activityTimeLimitChallengeFight",
                                                          "subId"};
inline constexpr Endpoint activityTimeLimitChallengeReceiveReward{
    "activity/activityTimeLimitChallengeReceiveReward", "type", "id"};

// The guild
inline constexpr Endpoint guildIndex{"guild/index"};
inline Request sendRedEnvelope(const Value& id, const Value& type = "signRedPacket",
                               const Value& title = {}) {
  return Endpoint{"guild/sendRedEnvelope", "id", "type", optional("title")}(id, type, title);
}

}  // namespace club::req
