// Sends a request to a game server without a client:
//
//   const ServerReply bought = ask(server, "arena/buy", {{"ID", 3}});
//   EXPECT_EQ(bought.refusal, "") ...
//   EXPECT_EQ(bought.val["cnt"], 1);
#pragma once

#include <string>

#include "trial/GameServer.h"

namespace club {

struct ServerReply {
  Value val;
  std::string refusal;  // reason, or ""
  Value pushed;
  std::string lost;  // network fault, or ""
};

// A repeated `seq` repeats the same request.
inline ServerReply ask(GameServer& server, const std::string& path, const Value& body = Value::record(),
                       int seq = 0) {
  HttpPost post{.url = GameServer::address + path, .form = {{"d", writeJson(body)}}};
  if (seq > 0) post.form.emplace_back("seq", std::to_string(seq));
  const HttpReply came = server.answer(post).reply;
  const Value answer = readJson(came.text), val = answer["d"];
  if (answer["r"].isTrue()) return {.refusal = val.text(), .pushed = answer["e"]};
  return {.val = val, .pushed = answer["e"], .lost = came.error};
}

}  // namespace club
