/*
 * Gives the login model a list of servers and checks which it keeps, where it finds the player's
 * clubs and which server it makes current. SetServers comes first, since without servers
 * SetCurrentServer tells nobody.
 */
#include <gmock/gmock.h>

#include "core/Config.h"
#include "support/Client.h"
#include "support/LoopbackServer.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "tessel/requests/Login.h"
#include "ui/models/event/ReqEventModel.h"
#include "ui/models/login/LoginModel.h"

namespace club {
namespace {

TEST(LoginModel, EntersTheServerWhereThePlayerHasAClub) {
  Client c;
  int told = 0;
  events().AddEvent(SetCurrentServer, [&](const Value&) { ++told; });
  LoginModel::SetCurrentServer();
  EXPECT_EQ(told, 0);
  const Value club = {{"name", ""}, {"token", "T"}}, nameless = {{"token", "T"}};
  // A player with a name, even an empty one, has a club; one without a name doesn't. The empty
  // third entry ends the list, so server 4 is dropped.
  LoginModel::SetServers(Value::list({{{"id", 1}, {"url", "http://one/"}, {"player", nameless}},
                                      {{"id", 2}, {"url", "http://two/"}, {"player", club}},
                                      {},
                                      {{"id", 4}}}));
  // What isn't a list leaves the servers as they were.
  LoginModel::SetServers("no list");
  EXPECT_EQ(LoginModel::GetServers().size(), 2) << "up to the first gap";
  ASSERT_EQ(LoginModel::GetPlayers().size(), 1);
  EXPECT_EQ(LoginModel::GetPlayers()[0]["sid"], 2);
  EXPECT_EQ(LoginModel::GetPlayers()[0]["index"], 2);
  LoginModel::SetCurrentServer();
  EXPECT_EQ(config().baseUrl, "http://one/");
  LoginModel::SetCurrentServer(LoginModel::GetPlayers()[0]);
  EXPECT_EQ(config().baseUrl, "http://two/");
  EXPECT_EQ(LoginModel::GetRoleToken(), "T");
  EXPECT_EQ(told, 2);
}

}  // namespace
}  // namespace club
