#include <gtest/gtest.h>

#include "core/Config.h"
#include "support/Certificate.h"
#include "support/Client.h"
#include "tessel/Request.h"

namespace club {
namespace {

TEST(SecureRequests, AreSentOnlyToServersWithATrustedCertificate) {
  const TemporaryFolder folder;
  const Certificate own, strange;
  GameServer game, thief;
  LoopbackServer server(game, own), other(thief, strange);
  HostOptions options = server.options();
  options.trustedCertificatesFile = own.save(folder.path);
  Client c(options);
  config().gameServerUrl = server.address();

  std::vector<Value> failures;
  launch([&]() -> Task<> {
    for (const std::string& path :
         {std::string("card/lock"), server.address() + "device", other.address() + "device"})
      failures.push_back((co_await Request(path).asQuery()).failed);
  });
  c.frames(20);
  EXPECT_EQ(failures, (std::vector<Value>{{}, {}, "network"}));
  ASSERT_EQ(game.received.size(), 2);
  EXPECT_EQ(game.received[0].path, "card/lock");
  EXPECT_EQ(game.received[1].path, "device");
  EXPECT_TRUE(thief.received.empty());
}

}  // namespace
}  // namespace club
