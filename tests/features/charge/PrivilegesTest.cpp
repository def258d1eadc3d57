// When the player reaches a daily limit, a page offers a VIP level with a higher one. The server must really
// allow more at that level.
#include "game/pay/RequireBalance.h"
#include "support/Asked.h"
#include "support/ClubTest.h"

namespace club::charge {
namespace {

struct Privilege {
  const char *name, *request;  // what uses it up
  Value body;
  int free = 0;  // for everybody
};

struct PrivilegesTest : ClubTest {
  int allowed(const Privilege& privilege, int level) const {
    GameServer ofLevel;
    const TrialClub manager(40);
    manager.info.set("vip", {{"lvl", level}, {"d", 0}});
    manager.info.set("d", 1e9);
    manager.serve(ofLevel);
    int times = 0;
    while (times < 100 && ask(ofLevel, privilege.request, privilege.body).refusal.empty()) ++times;
    return times - privilege.free;
  }
};

TEST_F(PrivilegesTest, AHigherVipLevelIsSuggestedOnlyIfItRaisesTheDailyLimit) {
  const Value stage = (*club.player["quest"]["list"].entries().begin()).key;
  const Privilege all[] = {{"buyEnergy", "user/buySP", Value::record()},
                           {"leagueBuys", "league/buy", Value::record()},
                           {"stageResets", "quest/reset", {{"qid", stage}}},
                           {"transferRefreshes", "transfer/refresh", Value::record(), 3}};
  for (const Privilege& privilege : all) {
    SCOPED_TRACE(privilege.name);
    const int most = allowed(privilege, 14);
    for (int level = 0; level <= 14; ++level) {
      SCOPED_TRACE(level);
      PlayerInfoModel().data["vip"].set("lvl", level);
      const int offered = nextVipLevelWithMore(privilege.name), now = allowed(privilege, level);
      if (offered > 0)
        EXPECT_GT(allowed(privilege, offered), now) << offered;
      else
        EXPECT_EQ(now, most) << "a higher level would help, but isn't offered";
    }
  }
}

}  // namespace
}  // namespace club::charge
