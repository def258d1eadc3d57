#include <gmock/gmock.h>

#include "core/Config.h"
#include "support/Client.h"
#include "support/LoopbackServer.h"
#include "tessel/Api.h"
#include "tessel/RequestListeners.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "tessel/requests/Cards.h"

namespace club {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

HostOptions starting(HostOptions options) {
  options.entry = startUp;
  return options;
}

// Sends it and plays frames until it has ended.
Reply answered(Client& c, Request request) {
  Reply reply;
  bool ended = false;
  start([&, sent = std::make_shared<Request>(std::move(request))]() -> Task<> {
    reply = co_await std::move(*sent);
    ended = true;
  });
  for (int frame = 0; frame < 1000 && !ended; ++frame) c.frames();
  EXPECT_TRUE(ended);
  return reply;
}

TEST(Request, GoesOutAsAForm) {
  GameServer game;
  LoopbackServer server(game);
  Client c(starting(server.options()));
  game.on("card/lock", {.val = {{"lock", 1}}, .gzip = true});
  api().setToken("abc\r\nEvil: 1");
  const Reply reply = answered(c, req::cardLock("ü+&=% 7", 1));
  EXPECT_TRUE(reply.success) << reply.msg;
  EXPECT_EQ(reply.val["lock"], 1);
  EXPECT_EQ(game.last().path, "card/lock");
  EXPECT_EQ(game.last().body(), (Value{{"tpcid", "ü+&=% 7"}, {"lock", 1}}));
  EXPECT_THAT(game.last().form, Contains(Pair("seq", "1")));
  for (const auto& header : {Pair("Seq", "1"), Pair("RSeq", "1"), Pair("Accept-Encoding", "gzip"),
                             Pair("UserToken", "abcEvil: 1")})
    EXPECT_THAT(game.last().headers, Contains(header));
}

}  // namespace
}  // namespace club
