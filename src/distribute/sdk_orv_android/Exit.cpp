// Passes the back key to the publisher's software, which may show its own exit page.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "host/Host.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "host/Task.h"
#include "tessel/Popups.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {
namespace {

struct Exit {
  bool canShowPublisherExit = true;
  Box question;

  void ask() {
    if (isAlive(question)) return;
    question = showConfirmPop("exit_confirm", "exit_confirm_msg", [] { host().quit(); });
    question->canvas->order = aboveDialogsOrder;
  }
  void handleBackKey() {
    if (isAlive(question))
      std::exchange(question, nullptr)->close();
    else if (std::exchange(canShowPublisherExit, false))
      natevt().trig(native::SDK_Exit);
  }
};

// The publisher's software receives the key on every screen, in addition to the game.
Task<> watchBackKey() {
  while (true) {
    if (host().isBackPressed()) service<Exit>().handleBackKey();
    co_await nextFrame();
  }
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::SDK_HaveExit, [] { return true; });
           natevt().reg(native::Dist_CanShowSDKExit, [] { service<Exit>().canShowPublisherExit = true; });
           natevt().reg(native::Dist_ShowExitConfirm, [] { service<Exit>().ask(); });
           launch(watchBackKey());
         }});

}  // namespace
}  // namespace club
