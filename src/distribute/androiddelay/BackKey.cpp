// The back key: closes a dialog, returns to the previous screen, or asks whether to leave the game.
#include "tessel/BackKey.h"

#include "game/guide/GuideModel.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/Task.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {
namespace {

void refuse(const char* messageKey) { showToast(messageKey)->canvas->order = topmostOrder; }

Task<> askToLeave() {
  if (co_await askToConfirm("title_exit_confirm", "exit_confirm", aboveDialogsOrder)) host().quit();
}

struct BackKey : EditionModule {
  Value mode = "forbid", action;

  void load() override {
    // Returns the previous mode and action, so that the sender can restore them.
    natevt().reg(native::SetOnBackType, [this](const Args& arguments) {
      return Value::list({std::exchange(mode, arguments[0]), std::exchange(action, arguments[1])});
    });
    launch([this]() -> Task<> {
      while (true) {
        if (host().isBackPressed()) handleBackKey();
        co_await nextFrame();
      }
    });
  }

  void handleBackKey() const {
    const bool isInTutorial = stored::PlayerInfo.get().isRecord() && isGuideRunning();
    if (isInTutorial && mode == "guide_common") return goBack();
    if (isInTutorial) return refuse("cannot_back_in_guide");
    if (mode == "forbid") return refuse("cannot_back_in_game");
    if (scenes().goBackInDialog()) return;
    if (mode == "exit") return offerExit();
    if (mode != "match") return goBack();
    const auto backAction = action.as<BackAction>();
    if (backAction && backAction->act) backAction->act();
  }

  static void goBack() { scenes().goBackOneStep(); }
  static void offerExit() {
    if (!natevt().trig(native::SDK_HaveExit).isTruthy()) launch(askToLeave());
  }
};

REGISTER_MODULE(BackKey, "distribute/androiddelay");

}  // namespace
}  // namespace club
