#include "terminal/Touch.h"

#include <cmath>

#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Pointer.h"
#include "match/overlay/OptionButton.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

constexpr const char* emptyText = "\"\"";  // the player types this to empty a field
constexpr double liftDistance = 60;        // in pixels

void draw(const Swipe& swipe, View& area) {
  pointer().press(area, swipe.from);
  pointer().move(area, swipe.to);
  pointer().release();
}

}  // namespace

bool needsValue(const View& view) {
  return dynamic_cast<const InputField*>(&view) || dynamic_cast<const Slider*>(&view);
}

// For a slider, accepts only values that it can take. It would round other numbers and read words as 0.
bool acceptsValue(const View& view, const std::string& value) {
  if (dynamic_cast<const Toggle*>(&view)) return value == "on" || value == "off";
  const auto* slider = dynamic_cast<const Slider*>(&view);
  if (!slider) return needsValue(view) && !value.empty();
  const auto [from, to, step] = slider->range();
  const auto number = Value(value).optionalNumber();
  return number && *number >= from && *number <= to &&
         (step == 0 || std::remainder(*number - from, step) == 0);
}

std::string valueHint(const View& view) {
  const auto* slider = dynamic_cast<const Slider*>(&view);
  if (!slider)
    return std::string("Type some text, or select another choice. ") + emptyText + " clears the field.";
  return "Type a number from " + Value(slider->range().from).text() + " to " +
         Value(slider->range().to).text() + '.';
}

void use(const Choice& choice, const std::string& value) {
  pointer().release();
  View& view = *choice.view;
  const auto* toggle = dynamic_cast<const Toggle*>(&view);
  if (toggle && !value.empty() && toggle->isOn() == (value == "on")) return;
  if (auto* field = dynamic_cast<InputField*>(&view); field && !value.empty())
    type(*field, value == emptyText ? "" : value);
  else if (auto* slider = dynamic_cast<Slider*>(&view); slider && !value.empty())
    slide(*slider, Value(value).num());
  else if (const auto swipe = swipeOf(choice))
    draw(*swipe, view);
  else
    tap(view);
}

bool repeatsWhileHeld(const Choice& choice) {
  const auto* button = dynamic_cast<const VmButton*>(&*choice.view);
  return button && button->repeatsWhileHeld() && !choice.mustBeSelected;
}

bool canOnlyBeMoved(const Choice& choice) {
  const auto* slot = dynamic_cast<const team::PitchToken*>(&*choice.view);
  return slot && !slot->clicked;
}

bool isSwipe(const Choice& choice) { return dynamic_cast<const SwipeArea*>(&*choice.view) != nullptr; }

bool isMatchDecision(const Choice& choice) {
  return isSwipe(choice) || dynamic_cast<const match::OptionButton*>(&*choice.view);
}

std::optional<Swipe> swipeOf(const Choice& choice) {
  if (const auto* area = dynamic_cast<const SwipeArea*>(&*choice.view))
    for (const Swipe& swipe : area->swipes())
      if (choice.key.ends_with('/' + swipe.name)) return swipe;
  return {};
}

bool drag(View& view, Node& target) {
  if (!(view.handledMessageMask & View::Drag) || !view.accepts(View::Drag)) return false;
  const Vec2 start = view.toScreen(), end = target.toScreen();
  pointer().press(view, start);
  pointer().move(view, {start.x + liftDistance, start.y});  // a sideways drag lifts the card
  pointer().move(target, end);
  pointer().release();
  return true;
}

}  // namespace club::terminal
