// If the server refuses a request, the reply must not change the club. The test opens each screen, and tries each touch in
// a copy of the process.
#include <gtest/gtest.h>

#include "bots/AllScreens.h"
#include "bots/Explorer.h"
#include "game/items/Kinds.h"
#include "game/pay/Currency.h"
#include "libs/Json.h"
#include "terminal/Touch.h"
#include "tessel/StoreKeys.h"

namespace club::terminal {
namespace {

constexpr double answered = 1.75;  // s

// The account as the client knows it
std::string belongings() {
  const Value all = Value::record();
  for (const Currency& currency : currencies()) all.set(currency.key, balanceOf(currency.key));
  for (const ItemKind& kind : itemKinds())
    if (kind.stock) all.set(kind.key, kind.stock->getMap());
  all.set("card", stored::PlayerCardsByPcid.get());
  return toJson(all);
}

struct RefusedActions : testing::Test {
  Explorer explorer{50, PROJECT_DIR};
  bool isRefused = false;

  RefusedActions() {
    GameServer& server = explorer.client.server;
    const Value account = explorer.client.clubState["player"];
    const auto before = std::make_shared<std::string>();
    server.beforeEachReply([=] { *before = toJson(account); });
    server.shouldRefuse = [=, this](const std::string& path) {
      if (toJson(account) == *before) return false;
      explorer.note("refused", path);
      return isRefused = true;
    };
  }

  bool touch(const Choice& choice, const std::string& way) {
    const std::string had = belongings();
    use(choice, "");
    explorer.pilot.wait(answered);
    if (isRefused && belongings() != had) explorer.note("taken", way);
    return !isRefused;
  }
};

TEST_F(RefusedActions, DoNotChangeWhatTheClubOwns) {
  for (const std::string& screen : screenPathsToTest())
    explorer.visit(screen, [&] {
      explorer.follow(screen,
                      [this](const Choice& choice, const std::string& way) { return touch(choice, way); });
    });
  for (const std::string& touched : explorer.notes("taken"))
    ADD_FAILURE() << touched << " has changed the club, although the server refused it.";
  EXPECT_GT(explorer.notes("refused").size(), screenPathsToTest().size() / 12)
      << "too few touches have led to a refused request";
}

}  // namespace
}  // namespace club::terminal
