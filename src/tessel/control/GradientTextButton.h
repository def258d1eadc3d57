// Labels drawn in a gradient, and the button whose labels change theirs while it is pressed.
#pragma once

#include <memory>
#include <vector>

#include "host/Graphics.h"
#include "tessel/VmButton.h"

namespace club {

namespace ButtonColorConfig {  // of an action that can be taken, or can't
void setNormalGradientColor(Text& label);
void setDisableGradientColor(Text& label);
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
