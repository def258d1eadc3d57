// Private chats that other features can open, and the chat's smaller dialogs
#pragma once

#include "tessel/Screen.h"

namespace club::chat {

// `partner` is {pid, sid, name, logo, lvl}.
void openChatWith(const Value& partner);

inline constexpr Dialog<void(Value partner)> PartnerTip{"ui/controllers/chat/ChatTipDialogCtrl"};
// `type` is "signRedPacket" or "itemRedPacket".
inline constexpr Dialog<void(Value packet, std::string type)> RedPacket{
    "ui/controllers/chat/ChatRedPacketCtrl"};

}  // namespace club::chat
