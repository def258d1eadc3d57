// Shares a picture of the screen, which the button itself is not on:
//
//   shareBtn->what = Share("Court");  // the occasion, and perhaps a name for its text
#pragma once

#include <vector>

#include "core/Scope.h"
#include "tessel/Screen.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club {

inline constexpr Event<> ShareRenderComplete{"ShareRenderComplete"};  // the picture has been taken

class ShareButton : public VmButton {
 public:
  ShareButton();
  Target what;                 // the occasions are in ShareHelper.cpp
  std::vector<Node*> besides;  // that aren't on the picture either
  void onEnable() override { showTask(); }

 private:
  Ui<Node> shareInfo{this, "shareInfo"};  // today's picture has not been shared yet
  Scope scope_{this};
  void showAll(bool on);
  void showTask();
  Task<> share();
};

}  // namespace club
