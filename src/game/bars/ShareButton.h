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
  std::vector<Node*> nodesToHide;  // from the picture
  void onEnable() override { updateTaskHint(); }

 private:
  Ui<Node> shareInfo{this, "shareInfo"};
  Scope listeners_{this};
  std::vector<Node*> hiddenNodes_;
  void hideFromPicture(Node& node);
  void showHiddenNodes();
  void updateTaskHint();
  Task<> share();
};

}  // namespace club
