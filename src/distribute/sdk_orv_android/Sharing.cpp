// Rewards players who have shared a picture of the game.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "host/NativeEvents.h"
#include "host/Task.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr Endpoint rewardFinish{"reward/finishCondition", "rewardID"};

Task<> rewardSharing() {
  const std::string task = std::to_string(sharingTaskId);
  const Reply finished = co_await rewardFinish(task);
  if (finished.success && finished.val.has(task))
    stored::IsShareTaskComplete.set(finished.val[task]["state"] != RewardStatus::NotEarned);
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
