// Shares a picture of the screen. The picture doesn't contain the button.
//
//   shareBtn->what = Share("Court");  // the occasion, and optionally a name for the text
#pragma once

#include <vector>

#include "core/Scope.h"
#include "tessel/Screen.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club {

inline constexpr Event<> ShareRenderComplete{"ShareRenderComplete"};  // the picture is ready

class ShareButton : public VmButton {
 public:
  ShareButton();
  Target what;                 // ShareHelper.cpp lists the occasions
  std::vector<Node*> besides;  // other nodes that the picture leaves out
  void onEnable() override { updateShareInfo(); }

 private:
  Ui<Node> shareInfo{this, "shareInfo"};  // visible until the player has shared a picture today
  Scope listeners_{this};
  void showAll(bool on);
  void updateShareInfo();
  Task<> share();
};

}  // namespace club
