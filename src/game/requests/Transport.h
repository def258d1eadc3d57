// Requests for sponsor tours, which other managers can guard or raid.
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline Request transportIndex(bool refresh = false) { return {"transport/index", {{"refresh", refresh}}}; }
inline constexpr Endpoint transportChangeMaxSponsor{"transport/changeMaxSponsor"};
inline constexpr Endpoint transportChangeRandSponsor{"transport/changeRandSponsor"};
inline constexpr Endpoint transportSign{"transport/sign"};
inline constexpr Endpoint transportRequestGuardList{"transport/requestGuardList"};
inline constexpr Endpoint transportStart{"transport/start"};
inline constexpr Endpoint transportOver{"transport/over"};
inline constexpr Endpoint transportGuardList{"transport/guardList"};
// `playerIds` is {manager's id: server's id}.
inline constexpr Endpoint transportGuardApply{"transport/guardApply", "playerIds"};
inline constexpr Endpoint transportRemoveMark{"transport/removeMark", "markPlayerId"};
inline constexpr Endpoint transportGuardReceive{"transport/guardReceive", "id"};
inline constexpr Endpoint transportBattle{"transport/battle", "transportPlayerId", "sid",
                                          optional("robberyId"), optional("ptid")};
inline constexpr Endpoint transportMatchFinish{"transport/matchFinish", "transportPlayerId", "sid",
                                               "robberyId"};
inline constexpr Endpoint transportBattleLog{"transport/battleLog"};
inline constexpr Endpoint transportMark{"transport/mark", "markPlayerId", "sid"};
inline constexpr Endpoint transportReceive{"transport/receive"};
inline constexpr Endpoint transportAcceptGuard{"transport/acceptGuard", "playerId", "sid"};
inline constexpr Endpoint transportExpress{"transport/express", "expressPlayerId"};

}  // namespace club::req
