// Sends a request to a game server without a client:
//
//   const RequestResult bought = ask(server, "arena/buy", {{"ID", 3}});
//   EXPECT_EQ(bought.refusal, "") ...
//   EXPECT_EQ(bought.val["cnt"], 1);
#pragma once

#include <string>

#include "trial/GameServer.h"

namespace club {

struct RequestResult {
  Value val;
  std::string refusal;  // reason, or ""
  Value pushed;
  std::string networkError;
};

// A repeated `seq` repeats the same request.
inline RequestResult ask(GameServer& server, const std::string& path, const Value& body = Value::record(),
                         int seq = 0) {
  HttpPost post{.url = GameServer::address + path, .form = {{"d", toJson(body)}}};
  if (seq > 0) post.form.emplace_back("seq", std::to_string(seq));
  const HttpResponse reply = server.handle(post).reply;
  const Value envelope = parseJson(reply.text), val = envelope["d"];
  if (envelope["r"].isTruthy()) return {.refusal = val.text(), .pushed = envelope["e"]};
  return {.val = val, .pushed = envelope["e"], .networkError = reply.error};
}

}  // namespace club
