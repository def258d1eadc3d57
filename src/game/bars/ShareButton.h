// A button that shares a screenshot.
//
//   shareBtn->shareCall = Share("Court");  // uses the texts for "Court" in ShareHelper.cpp
#pragma once

#include <vector>

#include "core/Scope.h"
#include "tessel/Screen.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club {

inline constexpr Event<> ShareRenderComplete{"ShareRenderComplete"};

class ShareButton : public VmButton {
 public:
  ShareButton();
  ScreenCall shareCall;
  std::vector<Node*> nodesToHide;
  void onEnable() override { updateTaskHint(); }

 private:
  Ui<Node> shareInfo{this, "shareInfo"};
  Scope listeners_{this};
  void showAll(bool on);
  void updateTaskHint();
  Task<> share();
};

}  // namespace club
