// The client with its screens. Tests use the client like a player:
//
//   Player c;
//   c.open(Bag);
//   c.tap("goods/0/btnClick");
//   c.back();
//   EXPECT_EQ(c.text("goods/0/count"), "x3");
#pragma once

#include "support/Client.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/dialog/Toast.h"

namespace club {

class Player : public Client {
 public:
  using Client::Client;
  using Client::open;

  template <Screen::Kind is, class... A, class... Given>
  void open(const detail::TypedScreen<is, A...>& screen, Given&&... given) {
    open(std::string(screen.path), screen(std::forward<Given>(given)...).args);
  }
  void open(const std::string& path, Args args = {}) {
    scenes().push(path, std::move(args));
    frames(3);  // the screen opens at the end of the first frame and accepts taps from the third frame on
  }
  bool back() {
    const bool taken = scenes().goBackOneStep();
    frames(3);
    return taken;
  }
  // Waits until the client is idle, taps, and waits again.
  void tap(std::string_view name) {
    waitUntilIdle();
    tapNow(name);
    waitUntilIdle();
  }
  // Taps at once, even if something covers the object.
  void tapNow(std::string_view name) {
    club::tap(*find(name));
    frames(3);
  }

  // Waits until no reply, dialog or screen is pending.
  void waitUntilIdle() {
    constexpr int patience = 10 * 32, calmFrames = 3;
    int calm = 0;
    for (int i = 0; i < patience && calm < calmFrames; ++i) {
      frames();
      calm = isBusy() ? 0 : calm + 1;
    }
  }

  // Returns the last visible toast, or "".
  std::string toast() const {
    std::string last;
    for (const auto& frame : stage().root().children())
      if (const auto toast = frame->isVisible() ? frame->find("toastText") : nullptr)
        last = static_cast<const Text&>(*toast).text();
    return last;
  }

 private:
  static bool isBusy() {
    if (!clickGate().isOpen()) return true;
    for (const auto& object : stage().root().children())
      if (const auto frame = std::dynamic_pointer_cast<DialogFrame>(object);
          frame && !frame->isBeingDestroyed()) {
        const auto content = std::dynamic_pointer_cast<DialogView>(frame->content);
        if (frame->isWaitDialog || (content && content->isClosing())) return true;
      }
    return false;
  }
};

}  // namespace club
