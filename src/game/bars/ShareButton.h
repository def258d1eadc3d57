// Shares a picture of the screen, which the button itself is not on:
//
//   shareBtn->what = Share("Court");  // the occasion, and perhaps a name for its text
#pragma once

#include "core/Scope.h"
#include "game/Screens.h"
#include "tessel/VmButton.h"

namespace club {

inline constexpr Event<> ShareRenderComplete{"ShareRenderComplete"};  // the picture has been taken

class ShareButton : public VmButton {
 public:
  ShareButton();
  Target what = Share;  // the occasions are in ShareHelper.cpp

 private:
  Scope always_{this};
  Task<> share();
};

}  // namespace club
