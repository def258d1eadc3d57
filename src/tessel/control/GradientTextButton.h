// Colour gradients for the labels of buttons.
#pragma once

#include <memory>
#include <vector>

#include "host/Graphics.h"
#include "tessel/VmButton.h"

namespace club {

namespace ButtonColorConfig {
void setGradientColor(Text& label, bool isPossible);
}  // namespace ButtonColorConfig

class GradientTextButton : public VmButton {
 public:
  struct Label {
    std::shared_ptr<Text> text;
    std::vector<GradientStop> released, pressed;
  };
  std::vector<Label> gradientText;

  void touchDown(bool pressed) override;
};

}  // namespace club
