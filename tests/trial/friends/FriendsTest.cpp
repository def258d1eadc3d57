// Friends
#include "trial/Managers.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using FriendsTest = ModeTest;

TEST_F(FriendsTest, BecomingFriendsRaisesTheOtherManagersFriendCount) {
  const Value other = managerPid(3), request = Value::list({{{"pid", other}, {"sid", "1"}}});
  const auto friends = [&] {
    return ask(server, "friends/detail", {{"pid", other}}).val["friendsCount"].num();
  };
  const double before = friends();
  EXPECT_EQ(ask(server, "friends/request", {{"pidArray", request}}).refusal, "");
  EXPECT_EQ(friends(), before + 1);
}

}  // namespace
}  // namespace club
