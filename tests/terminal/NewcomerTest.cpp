#include <gtest/gtest.h>

#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Newcomer.h"
#include "terminal/TrialClient.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

TEST(Newcomer, GetsIntoTheGameAndOutOfHisFirstMatches) {
  const Folder folder;
  ErrorWatch watch;
  TrialClient client(0, {.folder = folder.path, .content = PROJECT_DIR});
  std::string told;
  Pilot pilot(client.host, [&](const std::string& text) { told = text; });
  EXPECT_NO_THROW(playNewcomer(pilot)) << told;
  EXPECT_EQ(join(watch.errors, "\n"), "") << told;
}

}  // namespace
}  // namespace club::terminal
