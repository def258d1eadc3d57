// The client with its screens, played as a player would:
//
//   Player c;
//   c.open("ui/controllers/court/CourtMainCtrl", {court});
//   c.tap("btnUpgrade");
//   c.back();
//   EXPECT_EQ(c.toast(), "not_enough_money");
#pragma once

#include "support/Client.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/Toast.h"

namespace club {

class Player : public Client {
 public:
  using Client::Client;
  using Client::open;

  void open(const std::string& path, Args args = {}) {
    res().pushScene(path, std::move(args));
    frames(3);  // at the end of the first one, and tapped from the third on
  }
  bool back() {
    const bool taken = res().commonOnBack();
    frames(3);
    return taken;
  }
  // The last toast in sight, or "".
  std::string toast() const {
    for (const auto& frame : stage().root().children())
      if (const auto toast = frame->live() ? frame->find("toastText") : nullptr)
        return static_cast<const Text&>(*toast).text();
    return "";
  }
};

}  // namespace club
