#include "game/requests/Shared.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "support/Account.h"
#include "support/Player.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

void loadSdk() { modules().make<EditionModule>("distribute/sdk_orv_android")->load(); }

TEST(Sharing, ClosesTheDialogOnlyIfItSucceeds) {
  GameServer server;
  Player c(server.options({.startSession = loadSdk, .flags = {"lang_orv"}}));
  c.frames();
  int closed = 0;
  natevt().reg("ShareSDK_CloseDialog", [&](const Args&) { return Value(++closed); });
  natevt().trig("Dist_FBShareImage_OnFail");
  c.frames(2);
  EXPECT_EQ(c.toast(), "not_install_facebook");
  EXPECT_EQ(closed, 0) << "the dialog must stay open to try another platform";

  for (const int state : {-1, 0}) {
    server.on("reward/finishCondition", {.val = {{"3001", {{"state", state}}}}});
    natevt().trig("Dist_FBShareImage_OnComplete");
    c.seconds(0.5);
    EXPECT_EQ(stored::IsShareTaskComplete.get(), state == 0);
  }
  EXPECT_EQ(c.toast(), "share_success_title");
  EXPECT_EQ(closed, 2);
}

TEST(Sharing, TheSharingTaskStaysCompleteAfterAReload) {
  GameServer server;
  Player c(server.options({.startSession = loadSdk, .flags = {"lang_orv"}}));
  c.frames();
  const TrialClub club;
  club.serve(server);
  applyAccount(club.reply());
  stored::IsSharingEnabled.set(true);
  natevt().trig("Dist_FBShareImage_OnComplete");
  c.seconds(0.5);
  EXPECT_TRUE(stored::IsShareTaskComplete.get().isTruthy());
  launch([]() -> Task<> { co_await req::playerHomeEvent(); });
  c.seconds(0.5);
  EXPECT_TRUE(stored::IsShareTaskComplete.get().isTruthy());
}

}  // namespace
}  // namespace club
