// Every request ends and the session continues, even if parts of the reply are swapped or bytes are missing.
#include <gtest/gtest.h>

#include "support/Player.h"
#include "tessel/Request.h"
#include "trial/DataFuzzer.h"
#include "trial/GameServer.h"

namespace club {
namespace {

TEST(AnyReply, ADamagedReplyNeverLeavesARequestPending) {
  const Value server = {{"id", 1}, {"url", "http://one/"}, {"player", {{"name", "Ann"}, {"token", "T"}}}};
  const Value pushed = {{"friend", 3}, {"activity", {{"sign", 1}}}, {"letterUnread", 2}};
  const Value whole[] = {
      {{"r", 0},
       {"d", {{"servers", Value::list({server, server})}, {"account", {{"aid", 1}}}}},
       {"e", pushed}},
      {{"d", {{"info", {{"token", "T"}}}, {"quest", {{"list", 1}}}, {"guide", {{"step", 1}}}}},
       {"e", "none"}},
      {{"r", 5}, {"d", "tips"}, {"e", pushed}},
  };
  GameServer game;
  Client c(game.options());
  DataFuzzer fuzzer;
  size_t ended = 0, wanted = 0;
  for (int i = 0; i < 1000; ++i)
    for (const char* path : {"device", "player", "quest/info"}) {
      const std::string text = fuzzer.fuzzedJson(whole[i % 3]);
      game.on(path, {.text = text});
      launch([&ended, path]() -> Task<> {
        co_await Request(path).asQuery();
        ++ended;
      });
      c.frames();
      ASSERT_EQ(ended, ++wanted) << text;
    }
}

}  // namespace
}  // namespace club
