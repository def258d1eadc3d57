#include "features/chat/Chat.h"
#include "game/Screens.h"
#include "support/ClubTest.h"
#include "tessel/Dialogs.h"
#include "trial/Managers.h"

namespace club::chat {
namespace {

struct PartnerTipTest : ClubTest {};

TEST_F(PartnerTipTest, TheDialogClosesAfterSendingAFriendRequest) {
  open(Home);
  dialogs().closeScreenDialogs();
  go(PartnerTip, managers()[2]);
  waitUntilIdle();
  ASSERT_TRUE(dialogs().topDialog());
  tap("AddBtn");
  EXPECT_EQ(c.toast(), "Request sent");
  c.seconds(2);
  EXPECT_FALSE(dialogs().topDialog()) << c.tree();
}

}  // namespace
}  // namespace club::chat
