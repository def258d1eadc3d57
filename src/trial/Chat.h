// What the trial server's guild gets to hear.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

class GameServer;

// The player shares a red packet, which every member may open in the guild's chat. It is one of the guild's
// own (`GuildRedEnvelope`), or from his bag (`RedPacket`).
void sendPacket(const SampleAccount& club, GameServer& server, const Value& id, bool isFromBag,
                const Value& title = {});

}  // namespace club
