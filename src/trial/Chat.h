// Red packets in the guild's chat
#pragma once

#include "trial/TrialClub.h"

namespace club {

class GameServer;

// Shares a red packet with all members of the guild. The packet is one of the guild's own
// (`GuildRedEnvelope`) or comes from the player's bag (`RedPacket`).
void sendRedPacket(const TrialClub& club, GameServer& server, const Value& id, bool isBagItem,
                   const Value& title = {});

}  // namespace club
