// What the trial server's guild gets to hear.
#pragma once

#include "trial/TrialClub.h"

namespace club {

class GameServer;

// The player shares a red packet, which every member may open in the guild's chat. It is one of the guild's
// own (`GuildRedEnvelope`), or from his bag (`RedPacket`).
void sendPacket(const TrialClub& club, GameServer& server, const Value& id, bool isBagItem,
                const Value& title = {});

}  // namespace club
