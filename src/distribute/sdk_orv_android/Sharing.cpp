// Rewards players who have shared a picture of the game.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "host/NativeEvents.h"
#include "host/Task.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr Endpoint rewardFinish{"reward/finishCondition", "rewardID"};

constexpr const char* shareTask = "3001";
constexpr int unfinishedState = -1;

Task<> rewardSharing() {
  const Reply finished = co_await rewardFinish(shareTask);
  if (finished.success && finished.val.has(shareTask))
    stored::IsShareTaskComplete.set(finished.val[shareTask]["state"] != unfinishedState);
  natevt().trig(native::ShareSDK_OnComplete);
  showToast("share_success_title");
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::Dist_FBShareImage_OnComplete, [] {
             launch(rewardSharing());
             natevt().trig(native::ShareSDK_CloseDialog);
           });
           natevt().reg(native::Dist_FBShareImage_OnFail, [] { showToast("not_install_facebook"); });
           natevt().reg(native::Dist_FBShareImage_OnCancel,
                        [] { return natevt().trig(native::ShareSDK_OnCancel); });
         }});

}  // namespace
}  // namespace club
