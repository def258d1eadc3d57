// Closes the dialog that contains it. On a screen it works like the back key. Controllers can override
// `onBack` to do more.
#pragma once

#include "tessel/VmButton.h"

namespace club {

class BackButton : public VmButton {
 public:
  BackButton();
};

}  // namespace club
