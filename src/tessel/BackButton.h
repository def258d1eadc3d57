// In a dialog, closes it. On a screen, goes back unless the controller's `onBack` handles the tap.
#pragma once

#include "tessel/VmButton.h"

namespace club {

class BackButton : public VmButton {
 public:
  BackButton();
};

}  // namespace club
