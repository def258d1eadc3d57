// Entry points to the chat for other features
#pragma once

#include "tessel/Screen.h"

namespace club::chat {

// Opens a private conversation, and opens the chat if necessary. A partner is {pid, sid, name, logo, lvl}.
void openChatWith(const Value& partner);

// Shows a manager, with buttons to write to him or to add him as a friend.
inline constexpr Dialog<void(Value partner)> PartnerTip{"ui/controllers/chat/ChatTipDialogCtrl"};
// `type`: "signRedPacket" or "itemRedPacket"
inline constexpr Dialog<void(Value packet, std::string type)> RedPacket{
    "ui/controllers/chat/ChatRedPacketCtrl"};

}  // namespace club::chat
