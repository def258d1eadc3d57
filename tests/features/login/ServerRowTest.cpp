#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "game/Screens.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club::login {
namespace {

TEST(ServerRow, LeadsToItsServerWhereverItIsTouched) {
  GameServer game;
  const Value club = {{"name", "Ann"}, {"token", "T"}, {"lvl", 12}, {"logo", "TavelorPlayer"}};
  const Value servers = Value::list({{{"id", 1}, {"name", "North"}, {"state", 1}, {"player", club}},
                                     {{"id", 2}, {"name", "South"}, {"state", 1}, {"player", club}}});
  game.on("device", {.val = {{"servers", servers}, {"account", {{"aid", 1}}}}});
  Player c(game.options());
  c.open(Login);
  c.seconds(1);
  c.tap("selectServerButton");
  c.tap("accountList/1/serverItem");  // the server's name, beside that of his club
  c.seconds(1);
  EXPECT_EQ(LoginModel::getCurrentServer()["id"], 2);
  EXPECT_FALSE(dialogs().top()) << "the list has closed";
}

}  // namespace
}  // namespace club::login
