// Closes the dialog in which it stands, or leaves a screen as the back key does: a controller says in `onBack` if more
// has to happen.
#pragma once

#include "tessel/VmButton.h"

namespace club {

class BackButton : public VmButton {
 public:
  BackButton();
};

}  // namespace club
