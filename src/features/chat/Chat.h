// The chat, as others lead to it.
#pragma once

#include "tessel/Screen.h"

namespace club::chat {

// Opens a private conversation, in the chat that is open or in a new one. A partner is
// {pid, sid, name, logo, lvl}.
void openChatWith(const Value& partner);

// Who somebody is, and the ways to speak to him or to make friends
inline constexpr Dialog<void(Value partner)> PartnerTip{"ui/controllers/chat/ChatTipDialogCtrl"};
// `type`: "signRedPacket" or "itemRedPacket"
inline constexpr Dialog<void(Value packet, std::string type)> RedPacket{
    "ui/controllers/chat/ChatRedPacketCtrl"};

}  // namespace club::chat
