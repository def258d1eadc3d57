#include <gtest/gtest.h>

#include "game/account/LoginId.h"
#include "host/Host.h"
#include "trial/TemporaryFolder.h"

namespace club {
namespace {

TEST(DeviceId, IsDifferentForEachAccountServer) {
  const TemporaryFolder folder;
  const auto idAt = [&](const std::string& server) {
    Host host({.folder = folder.path, .chosenAccountServer = server});
    host.start();
    return morvid();
  };
  const std::string present = idAt("");
  EXPECT_EQ(present.size(), 32U);
  EXPECT_EQ(idAt("http://first/"), present) << "players keep the clubs that they have there";
  const std::string second = idAt("http://second/");
  EXPECT_NE(second, present);
  EXPECT_NE(idAt("http://third/"), second);
  EXPECT_EQ(idAt("http://second/"), second);
  EXPECT_EQ(idAt("http://first/"), present);
}

}  // namespace
}  // namespace club
