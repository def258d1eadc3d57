#include <map>

#include "game/Screens.h"
#include "terminal/Consequences.h"
#include "terminal/Reading.h"

namespace club::terminal {
namespace {

struct FriendPages : Reading {
  FriendPages() : Reading({.level = 40}) {}
};

TEST_F(FriendPages, ASlipDoesNotDeleteMatchRecords) {
  server.on("friends/listRecords", {.val = Value::record({{"7", {{"opponent", {{"name", "Ann"}}}}}})});
  open(Friends);
  tap("matchRecord");
  std::map<std::string, bool> mustBeSelected;
  for (const Choice& choice : choicesOf(pageOf(stage().root())))
    mustBeSelected[choice.view->objectName] = choice.mustBeSelected;
  EXPECT_TRUE(mustBeSelected["btnDeleteRecord"]) << page();
  EXPECT_TRUE(mustBeSelected["btnDeleteAll"]) << page();
}

}  // namespace
}  // namespace club::terminal
