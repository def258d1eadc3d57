// Reports a player's profile to the publisher of the edition `lang_orv`.
#pragma once

#include "host/NativeEvents.h"
#include "tessel/StoreKeys.h"

namespace club {

inline constexpr double firstDiamonds = 200;  // reported for new clubs, whose balance isn't known yet

inline void reportProfile(const Value& operation, const Value& id, const Value& name, const Value& level,
                          const Value& vipLevel, const Value& diamonds) {
  const Value server = stored::CurrentServer.get(), serverId = server["id"], serverName = server["name"];
  // The publisher expects the server's id and name twice.
  natevt().trig(native::SDK_PushUserOp_VM, operation, id, name, level, serverId, serverName, serverId,
                serverName, vipLevel, diamonds);
}

}  // namespace club
