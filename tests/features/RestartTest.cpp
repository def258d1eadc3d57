#include <gtest/gtest.h>
#include <malloc.h>

#include "features/example/Offers.h"
#include "support/Player.h"
#include "tessel/Audio.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"

namespace club {
namespace {

// Restarts with many things active: a screen with a countdown, another screen below it, an open question, a
// pending request and a sound.
void playAndRestart(Player& c) {
  c.open(offers::Today);
  c.open(offers::Today);
  c.tap("offers/0/btnBuy");
  launch([]() -> Task<> { co_await offers::offersToday(); });
  audio().getPlayer()->playAudio("theme");
  restart();
  c.frames(2);
}

size_t memoryInUse() {
  const auto heap = ::mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

TEST(Restart, DoesNotLeakMemory) {
  GameServer server;
  server.on("offers/today", {.val = {{"list", Value::list({{{"ID", 1}, {"price", 5}}})}, {"left", 62}}});
  Player c(server.options({.startSession = startUp}));
  testing::internal::CaptureStdout();  // hides thousands of logged requests
  size_t before = 0;
  for (int i = 0; i < 1100; ++i) {
    if (i == 100) before = memoryInUse();  // buffers have reached their size by now
    playAndRestart(c);
    server.received.clear();
  }
  const size_t after = memoryInUse();
  testing::internal::GetCapturedStdout();
  EXPECT_LE(after, before + 4096);
}

}  // namespace
}  // namespace club
