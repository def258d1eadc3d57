#include "host/Controls.h"

#include <algorithm>
#include <cmath>

#include "libs/Text.h"

namespace club {
namespace {

// Copies the listener, because it may be replaced while it runs
template <class... A>
void notify(std::function<void(A...)> listener, std::type_identity_t<A>... arguments) {
  if (listener) listener(arguments...);
}

}  // namespace

bool InputField::type(const std::string& typed) {
  if (!std::exchange(isKeyboardOpen_, false)) return false;
  const std::string text = firstCharacters(typed, maxLength_);
  if (std::exchange(text_, text) != text) notify(onChange, text);
  notify(onEndEdit, text);
  return true;
}

Slider::Slider(Range range) : range_(range), value_(range.from) { size = {100, 20}; }

void Slider::set(double value) {
  const auto& [from, to, step] = range_;
  const double clamped = std::clamp(value, from, to);
  value_ = step > 0 ? from + std::round((clamped - from) / step) * step : clamped;
}

void Slider::onDrag(const PointerEvent& event) {
  draggedValue_ += event.movement.x / size.x * (range_.to - range_.from);
  const double oldValue = value_;
  set(draggedValue_);
  if (value_ != oldValue) notify(onChange, value_);
}

void Slider::onEndDrag(const PointerEvent&) { notify(onRelease); }

void Toggle::onPointerClick(const PointerEvent&) {
  isOn_ = !isOn_;
  notify(onChange, isOn_);
}

}  // namespace club
