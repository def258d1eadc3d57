#include <gtest/gtest.h>

#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/TrialClient.h"
#include "terminal/players/Newcomer.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

constexpr double afternoon = 1'750'000'000;  // s since 1970: a day that ends meanwhile brings its calendar

void play(int level, void (*way)(Pilot&)) {
  const Folder folder;
  ErrorWatch watch;
  TrialClient client(level, {.folder = folder.path, .content = PROJECT_DIR}, "", false, afternoon);
  std::string told;
  Pilot pilot(client.host, [&](const std::string& text) { told = text; });
  EXPECT_NO_THROW(way(pilot)) << told;
  EXPECT_EQ(join(watch.errors, "\n"), "") << told;
}

TEST(Newcomer, GetsIntoTheGameAndOutOfHisFirstMatches) { play(0, playNewcomer); }
TEST(Newcomer, FindsHisWayWhereHeComesForTheFirstTime) { play(12, playFirstVisits); }

}  // namespace
}  // namespace club::terminal
