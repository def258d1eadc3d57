// Colour gradients for labels, and a button whose labels change their gradient while it is pressed. The
// button isn't used by any screen yet.
#pragma once

#include <memory>
#include <vector>

#include "host/Graphics.h"
#include "tessel/VmButton.h"

namespace club {

namespace ButtonColorConfig {
// Colours a label: gold if its action is possible, grey if it isn't
void setGradientColor(Text& label, bool isPossible);
}  // namespace ButtonColorConfig

class GradientTextButton : public VmButton {
 public:
  struct Label {
    std::shared_ptr<Text> text;
    std::vector<GradientStop> released, pressed;  // if `pressed` is empty, the gradient doesn't change
  };
  std::vector<Label> gradientText;

  void touchDown(bool pressed) override;
};

}  // namespace club
