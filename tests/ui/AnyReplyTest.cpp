// Whatever the server answers, the request ends and the session goes on: replies with parts in the place of
// others, and replies with bytes missing.
#include <gtest/gtest.h>

#include "emulator/libs/rng.h"
#include "support/Player.h"
#include "tessel/Request.h"
#include "trial/GameServer.h"

namespace club {
namespace {

class Spoiler {
 public:
  std::string spoilt(const Value& reply) {
    std::string text = writeJson(changed(reply));
    if (oneIn(4)) text.erase(upTo(text.size()), upTo(8));
    return text.empty() ? " " : text;
  }

 private:
  emulator::Rng chance_{1};

  size_t upTo(size_t end) { return static_cast<size_t>(chance_.real() * static_cast<double>(end)); }
  bool oneIn(size_t many) { return upTo(many) == 0; }

  Value changed(const Value& value) {
    const Value strange[] = {
        {},         true, false, -1, 1e300, "", "x", Value::list(), Value::record(), Value::list({{}, "x"}),
        {{"id", 1}}};
    if (oneIn(8)) return strange[upTo(std::size(strange))];
    if (value.isList()) {
      const Value list = Value::list();
      for (const Value& item : value.items()) list.push(changed(item));
      return list;
    }
    if (!value.isRecord()) return value;
    const Value record = Value::record();
    for (const auto& [key, each] : value.entries()) record.set(key, changed(each));
    return record;
  }
};

TEST(AnyReply, EndsItsRequest) {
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
  Spoiler spoiler;
  size_t ended = 0, wanted = 0;
  for (int i = 0; i < 1000; ++i)
    for (const char* path : {"device", "player", "quest/info"}) {
      const std::string text = spoiler.spoilt(whole[i % 3]);
      game.on(path, {.text = text});
      start([&ended, path]() -> Task<> {
        co_await Request(path).quietly();
        ++ended;
      });
      c.frames();
      ASSERT_EQ(ended, ++wanted) << text;
    }
}

}  // namespace
}  // namespace club
