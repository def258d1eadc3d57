// Labels drawn in a gradient, and the button whose labels change theirs while it is pressed, which
// no screen has yet.
#pragma once

#include <memory>
#include <vector>

#include "host/Graphics.h"
#include "tessel/VmButton.h"

namespace club {

namespace ButtonColorConfig {
void setGradientColor(Text& label, bool isPossible);  // of an action that can be taken, or can't
}  // namespace ButtonColorConfig

class GradientTextButton : public VmButton {
 public:
  struct Label {
    std::shared_ptr<Text> text;
    std::vector<GradientStop> released, pressed;  // without stops of its own, pressed looks as released
  };
  std::vector<Label> gradientText;

  void touchDown(bool pressed) override;
};

}  // namespace club
