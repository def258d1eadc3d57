// The client with its screens, played as a player would:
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
  void open(const detail::ScreenFor<is, A...>& screen, Given&&... given) {
    open(std::string(screen.path), screen(std::forward<Given>(given)...).args);
  }
  void open(const std::string& path, Args args = {}) {
    scenes().push(path, std::move(args));
    frames(3);  // at the end of the first one, and tapped from the third on
  }
  bool back() {
    const bool taken = scenes().commonOnBack();
    frames(3);
    return taken;
  }
  // As soon as nothing is on its way, and until all that follows has happened
  void tap(std::string_view name) {
    waitUntilIdle();
    tapNow(name);
    waitUntilIdle();
  }
  // The finger comes down there at once, whatever lies over it by now.
  void tapNow(std::string_view name) {
    club::tap(*find(name));
    frames(3);
  }

  // Until no answer is awaited, and no dialog or entrance is on its way.
  void waitUntilIdle() {
    constexpr int patience = 10 * 32, calmFrames = 3;
    int calm = 0;
    for (int i = 0; i < patience && calm < calmFrames; ++i) {
      frames();
      calm = isBusy() ? 0 : calm + 1;
    }
  }

  // The last toast in sight, or "".
  std::string toast() const {
    std::string last;
    for (const auto& frame : stage().root().children())
      if (const auto toast = frame->isVisible() ? frame->find("toastText") : nullptr)
        last = static_cast<const Text&>(*toast).text();
    return last;
  }

 private:
  static bool isBusy() {
    if (!clickGate().open()) return true;
    for (const auto& object : stage().root().children())
      if (const auto frame = std::dynamic_pointer_cast<DialogFrame>(object);
          frame && !frame->isBeingDestroyed()) {
        const auto content = std::dynamic_pointer_cast<DialogView>(frame->content);
        if (frame->blocksBackKey || (content && content->closing())) return true;
      }
    return false;
  }
};

}  // namespace club
