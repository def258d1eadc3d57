// Turns the player's choices into touches on the screen.
#pragma once

#include <string>

#include "terminal/Entry.h"

namespace club::terminal {

bool needsValue(const View& view);                              // true for fields and sliders
bool acceptsValue(const View& view, const std::string& value);  // switches accept "on" and "off"
std::string valueHint(const View& view);
// Touches a choice, or sets its value. Holds a marker until the next touch.
void use(const Choice& choice, const std::string& text);
bool isSwipe(const Choice& choice);  // true for gestures, such as a shot
void draw(const Choice& choice);
bool isMatchDecision(const Choice& choice);  // true for a swipe, a pass or a dribble
bool carry(View& from, Node& to);            // returns false if the object can't be moved

}  // namespace club::terminal
