#include "features/login/Login.h"
#include "features/login/LoginModel.h"
#include "game/Screens.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "trial/GameServer.h"

namespace club::login {
namespace {

Value server(int id, int state, const Value& club = {}) {
  return {
      {"id", id}, {"displayId", id}, {"name", "S" + std::to_string(id)}, {"state", state}, {"player", club}};
}

TEST(ServerList, ListsServersWithThePlayersClubsFirst) {
  GameServer game;
  const Value nameless = {{"name", ""}, {"token", "T"}, {"lvl", 12}, {"logo", "TavelorPlayer"}};
  const Value servers = Value::list({server(1, 1), server(2, 4), server(3, 9, nameless)});
  const Value reply = {{"servers", servers}, {"account", {{"aid", 1}}}};  // includes an empty name
  game.on("device", {.text = toJson({{"d", reply}})});
  Player c(game.options());
  c.host().texts.setTable(english());
  c.open(Login);
  c.seconds(1);
  EXPECT_EQ(c.text("serverItem/serverName"), "S3") << "the player has a club there";

  c.tap("selectServerButton");
  EXPECT_EQ(c.text("accountList/0/name"), "No club yet") << c.tree();
  EXPECT_EQ(c.text("accountList/0/level"), "LV 12");
  EXPECT_EQ(c.text("recommendList/0/serverName"), "S2");
  EXPECT_TRUE(c.isVisible("recommendList/0/recommend"));
  EXPECT_EQ(c.text("otherList/0/serverName"), "S1");
  EXPECT_TRUE(c.isVisible("otherList/1/hasRole"));
  c.tap("otherList/0");
  EXPECT_EQ(LoginModel::getCurrentServer()["id"], 1);
  EXPECT_EQ(c.text("serverItem/serverName"), "S1");
  EXPECT_FALSE(dialogs().topDialog()) << "the list has closed";
}

TEST(ServerList, TappingAnyPartOfARowSelectsItsServer) {
  GameServer game;
  const Value club = {{"name", "Ann"}, {"token", "T"}, {"lvl", 12}, {"logo", "TavelorPlayer"}};
  game.on("device", {.val = {{"servers", Value::list({server(1, 1, club), server(2, 1, club)})},
                             {"account", {{"aid", 1}}}}});
  Player c(game.options());
  c.open(Login);
  c.seconds(1);
  c.tap("selectServerButton");
  c.tap("accountList/1/serverItem");  // the server's name beside the club's
  EXPECT_EQ(LoginModel::getCurrentServer()["id"], 2);
  EXPECT_FALSE(dialogs().topDialog()) << "the list has closed";
}

}  // namespace
}  // namespace club::login
