#include "game/Screens.h"
#include "rules/GameRules.h"
#include "terminal/Consequences.h"
#include "terminal/Reading.h"
#include "trial/guildWar/GuildWars.h"

namespace club::terminal {
namespace {

struct GuildPages : Reading {
  GuildPages() : Reading({.level = 40}) {}
};

TEST_F(GuildPages, ABuffIsBoughtOnlyAfterThePlayerHasSelectedIt) {
  joinGuild(club, 4, GuildRole::Leader);
  logInAgain();
  const War war{club, server};
  war.signUp(2);
  war.state().add("signedAt", -61);
  go(EnterGuild);
  waitUntilIdle();
  for (const char* button : {"btnWar", "btnShop"}) tap(button);
  const std::vector<Choice> choices = choicesOf(pageOf(stage().root()));
  const auto buys = [](const Choice& choice) { return choice.view->objectName == "btnBuy"; };
  ASSERT_TRUE(std::ranges::any_of(choices, buys)) << page();
  for (const Choice& choice : choices) EXPECT_EQ(choice.mustBeSelected, buys(choice)) << choice.key;
}

}  // namespace
}  // namespace club::terminal
