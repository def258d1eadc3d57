// Mail, letters from players, and the chat.
#pragma once

#include "tessel/Request.h"

namespace club::req {

// Mail
inline constexpr Endpoint mail{"mail/"};
inline constexpr Endpoint mailCollect{"mail/collect", "type", "mid"};
inline constexpr Endpoint mailCollectAll{"mail/collectAll"};

// Letters
inline constexpr Endpoint playerLetterInfo{"letter/info"};
inline constexpr Endpoint playerLetterRead{"letter/read", "ID"};
inline constexpr Endpoint playerLetterReceiveReward{"letter/receive", "ID"};

// The chat
// What is new in each channel since this message, "-1" for all
inline Request receiveMessage(const Value& world, const Value& guild, const Value& player,
                              const Value& allServer) {
  return {"msg/receive",
          {{"channel", {{"world", world}, {"guild", guild}, {"player", player}, {"allServer", allServer}}}}};
}
inline constexpr Endpoint sendWorldMessage{"msg/sendWorld", "msg"};
inline constexpr Endpoint sendPlayerMessage{"msg/sendPlayer", "pid", "sid", "msg"};
inline constexpr Endpoint sendGuildMessage{"msg/sendGuild", "msg"};
inline constexpr Endpoint sendGlobalMessage{"msg/sendAllServer", "msg"};

}  // namespace club::req
