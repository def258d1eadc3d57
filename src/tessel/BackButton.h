// A button that closes its dialog. On a screen, it goes back unless the controller's `onBack` returns true.
#pragma once

#include "tessel/VmButton.h"

namespace club {

class BackButton : public VmButton {
 public:
  BackButton();
};

}  // namespace club
