#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint rewardInfo{"reward/info"};
inline constexpr Endpoint rewardReceive{"reward/receive", "rewardID"};
inline constexpr Endpoint rewardFinish{"reward/finishCondition", "rewardID"};

inline constexpr Endpoint honorInfo{"honor/info"};
inline constexpr Endpoint honorReceive{"honor/receive", "id"};
inline constexpr Endpoint useHonor{"honor/useHonor", "id", "pos"};
inline constexpr Endpoint unUseHonor{"honor/unUseHonor", "pos"};
inline constexpr Endpoint swapHonor{"honor/swapHonor", "sourcePos", "targetPos"};
inline constexpr Endpoint rankTop{"honor/rankTop"};
inline constexpr Endpoint receiveReward{"honor/receiveReward", "level"};

inline Request activationCode(const Value& body) {  // `body` has the field `code`
  return Request("activationCode/exchange", body).asPrivate();
}

}  // namespace club::req
