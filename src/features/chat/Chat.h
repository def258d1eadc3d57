// Entry points to the chat for other features
#pragma once

#include "tessel/Screen.h"

namespace club::chat {

// Opens a private conversation. `partner` is {pid, sid, name, logo, lvl}.
void openChatWith(const Value& partner);

// Offers to write to a manager or to add him as a friend.
inline constexpr Dialog<void(Value partner)> PartnerTip{"ui/controllers/chat/ChatTipDialogCtrl"};
// `type`: "signRedPacket" or "itemRedPacket"
inline constexpr Dialog<void(Value packet, std::string type)> RedPacket{
    "ui/controllers/chat/ChatRedPacketCtrl"};

}  // namespace club::chat
