#include "tessel/control/GradientTextButton.h"

namespace club {
namespace {

const Gradient gold{{0, rgb(254, 246, 188)}, {1, rgb(169, 143, 82)}};
const Gradient grey{{0, rgb(255, 255, 255)}, {1, rgb(139, 135, 120)}};

}  // namespace

void ButtonColorConfig::setGradientColor(Text& label, bool isPossible) {
  label.gradient = isPossible ? gold : grey;
}

void GradientTextButton::touchDown(bool pressed) {
  VmButton::touchDown(pressed);
  for (const Label& label : gradientText) {
    const auto& stops = pressed && !label.pressed.empty() ? label.pressed : label.released;
    if (!stops.empty()) label.text->gradient = stops;
  }
}

}  // namespace club
