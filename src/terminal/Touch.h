// What the player's finger does with what is on the page.
#pragma once

#include <string>

#include "terminal/Entry.h"

namespace club::terminal {

bool needsValue(const View& view);  // a text or a number, without which a touch does nothing
bool acceptsValue(const View& view, const std::string& value);     // a switch can be "on" or "off"
std::string valueHint(const View& view, const std::string& name);  // and which values it has
// The text is for a field, a slider or a switch. What can only be dragged is held, as it shows more then.
void use(const Choice& choice, const std::string& text);
bool isStroke(const Choice& choice);  // a line on the screen, such as a shot
void draw(const Choice& choice);
bool isMove(const Choice& choice);  // for which a match waits: such a line, a pass, a dribble
bool carry(View& from, Node& to);   // false if it can't be picked up

}  // namespace club::terminal
