// A player finds another manager, adds him as a friend, plays against him, watches the match again and writes
// to him.
#include "game/Screens.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "trial/Managers.h"

namespace club {
namespace {

struct Friendly : ClubTest {};

TEST_F(Friendly, CanBePlayedFromAFriendsProfileAndWatchedAgain) {
  const Value rival = managers()[30];
  open(Home);
  open(Friends);
  tap("add");
  c.type("searchKeyWord", rival["name"].text());
  tap("btnSearch");
  tap("managers/0/btnViewDetail");
  tap("btnAddFriend");
  c.back();

  tap("manager");
  tap("friends/0/btnViewDetail");
  tap("btnMatch");
  ASSERT_TRUE(playThrough(c, Friends.path)) << c.tree();
  EXPECT_TRUE(c.isVisible("btnMatch")) << "the profile must open again";
  EXPECT_EQ(requestCount("match/match"), 1);
  c.back();

  tap("messages");
  tap("matchRecord");
  EXPECT_EQ(c.text("records/0/away/name"), rival["name"].text()) << c.tree();
  tap("records/0/btnView");
  ASSERT_TRUE(playThrough(c, Friends.path)) << c.tree();
  EXPECT_TRUE(c.isVisible("records/0/btnView"));
  EXPECT_EQ(requestCount("match/match"), 1) << "a replay must not count as another match";

  tap("records/0/away/btnViewDetail");
  tap("btnPrivateChat");
  EXPECT_EQ(c.text("partners/0/name"), rival["name"].text()) << c.tree();
  c.type("inputField", "Well played!");
  tap("sendBtn");
  EXPECT_EQ(c.text("messages/0/messageLabel"), "Well played!") << c.tree();
  c.seconds(4);
  EXPECT_TRUE(c.isVisible("messages/1/messageLabel")) << "the friend must answer";
}

}  // namespace
}  // namespace club
