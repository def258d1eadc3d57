// Requests for mail, letters from footballers, and the chat
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint mail = Endpoint{"mail/"}.asPrivate();
inline constexpr Endpoint mailCollect{"mail/collect", "type", "mid"};
inline constexpr Endpoint mailCollectAll{"mail/collectAll"};

inline constexpr Endpoint playerLetterInfo = Endpoint{"letter/info"}.asPrivate();
inline constexpr Endpoint playerLetterRead = Endpoint{"letter/read", "ID"}.asPrivate();
inline constexpr Endpoint playerLetterReceiveReward{"letter/receive", "ID"};

// Takes the id of the last known message in each channel, or "-1" to fetch all messages.
inline Request receiveMessage(const Value& world, const Value& guild, const Value& player,
                              const Value& allServer) {
  return Request("msg/receive",
                 {{"channel",
                   {{"world", world}, {"guild", guild}, {"player", player}, {"allServer", allServer}}}})
      .asPrivate();
}
inline constexpr Endpoint sendWorldMessage = Endpoint{"msg/sendWorld", "msg"}.asPrivate();
inline constexpr Endpoint sendPlayerMessage = Endpoint{"msg/sendPlayer", "pid", "sid", "msg"}.asPrivate();
inline constexpr Endpoint sendGuildMessage = Endpoint{"msg/sendGuild", "msg"}.asPrivate();
inline constexpr Endpoint sendGlobalMessage = Endpoint{"msg/sendAllServer", "msg"}.asPrivate();

}  // namespace club::req
