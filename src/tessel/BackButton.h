// Closes the dialog in which it stands, or goes back from a screen. Give it an `onClick` where more has to
// happen.
#pragma once

#include "tessel/VmButton.h"

namespace club {

class BackButton : public VmButton {
 public:
  BackButton();
};

}  // namespace club
