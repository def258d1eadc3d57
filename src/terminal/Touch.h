#pragma once

#include <optional>
#include <string>

#include "match/overlay/Swipes.h"
#include "terminal/Entry.h"

namespace club::terminal {

bool needsValue(const View& view);
bool acceptsValue(const View& view, const std::string& value);
std::string valueHint(const View& view);
// `text` is the new value of a text field, slider or switch.
void use(const Choice& choice, const std::string& text);
bool isSwipe(const Choice& choice);
// Looks the swipe up again, because it may have moved or disappeared since the page was read.
std::optional<match::Swipe> swipeOf(const Choice& choice);
void draw(const Choice& choice);
bool isMatchDecision(const Choice& choice);
bool carry(View& from, Node& to);

}  // namespace club::terminal
