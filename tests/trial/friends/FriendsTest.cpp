// Friends
#include "rules/GameRules.h"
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

TEST_F(FriendsTest, TheServerRefusesToSendGiftsWhenNoneAreLeft) {
  const Value everybody = Value::list();
  for (int index = 1; index <= friends::giftsPerDay + 1; ++index)
    everybody.push({{"pid", managerPid(index)}, {"sid", "1"}});
  ask(server, "friends/request", {{"pidArray", everybody}});
  EXPECT_EQ(ask(server, "friends/donateSpAll").refusal, "");
  EXPECT_NE(ask(server, "friends/donateSpAll").refusal, "") << "the client would report a success";
}

}  // namespace
}  // namespace club
