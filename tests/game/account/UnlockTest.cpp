#include "game/account/Unlock.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

TEST(Features, UnlockAtTheRequiredSquadLevel) {
  Player c;
  c.host().texts.setTable(english());
  stored::PlayerInfo.set({{"lvl", 8}});
  EXPECT_TRUE(isUnlocked("league"));
  EXPECT_FALSE(isUnlocked("building"));
  EXPECT_FALSE(isUnlocked("moon"));
  EXPECT_TRUE(isUnlocked(""));
  EXPECT_FALSE(requireUnlocked("building"));
  EXPECT_EQ(c.toast(), "Ground unlocks at squad level 10.");
  EXPECT_EQ(unlockHint(9), "Unlocks at squad level 9");
  EXPECT_EQ(unlockHint(8), "");
}

}  // namespace
}  // namespace club
