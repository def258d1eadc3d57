#pragma once

#include "trial/TrialClub.h"

namespace club {

class GameServer;

// Shares a packet with all members of the guild. It comes from the guild (`GuildRedEnvelope`) or from the
// player's bag (`RedPacket`).
void sendRedPacket(const TrialClub& club, GameServer& server, const Value& id, bool isBagItem,
                   const Value& title = {});

}  // namespace club
