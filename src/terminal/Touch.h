// Turns the player's choices into touches on the screen.
#pragma once

#include <string>

#include "terminal/Entry.h"

namespace club::terminal {

bool needsValue(const View& view);                              // is a field or a slider
bool acceptsValue(const View& view, const std::string& value);  // switches accept "on" and "off"
std::string valueHint(const View& view);                        // tells which values it accepts
// Sets the text of a field, a slider or a switch. A marker is held until the next touch, as it shows more then.
void use(const Choice& choice, const std::string& text);
bool isStroke(const Choice& choice);  // a swipe, such as a shot
void draw(const Choice& choice);
bool isMatchDecision(const Choice& choice);  // a decision in a match: a swipe, a pass, a dribble
bool carry(View& from, Node& to);            // false if it can't be moved

}  // namespace club::terminal
