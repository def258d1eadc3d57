// Red packets in the guild's chat
#pragma once

#include "trial/TrialClub.h"

namespace club {

class GameServer;

// Shares a red packet with the guild. `id` is from the table `RedPacket` if `isBagItem` is true, otherwise
// from `GuildRedEnvelope`.
void sendRedPacket(const TrialClub& club, GameServer& server, const Value& id, bool isBagItem,
                   const Value& title = {});

}  // namespace club
