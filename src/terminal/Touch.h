// Touches the objects behind the choices on a page, as a finger would: tap, hold, drag, swipe, or write into a field.
#pragma once

#include <optional>
#include <string>

#include "terminal/Entry.h"
#include "tessel/control/SwipeArea.h"

namespace club::terminal {

bool needsValue(const View& view);
bool acceptsValue(const View& view, const std::string& value);
std::string valueHint(const View& view);
// `value` is the new value of a text field, slider or switch.
void use(const Choice& choice, const std::string& value);
bool repeatsWhileHeld(const Choice& choice);
bool canOnlyBeMoved(const Choice& choice);
bool isSwipe(const Choice& choice);
std::optional<Swipe> swipeOf(const Choice& choice);
bool isMatchDecision(const Choice& choice);
bool drag(View& view, Node& target);

}  // namespace club::terminal
