// What a single object is to a player: whether he can touch it, and whether it stands for all that it holds.
// What it says, `Texts.h` knows.
#pragma once

#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

View* touchable(Node& node);             // itself, if a touch reaches it and does something, else null
bool isDisplay(const Node& node);        // of a match, which takes touches now and then
bool isSurface(const Node& view);        // others that can be touched lie on it
bool isRow(const Node& node);            // of a list
bool belongsToCard(const Node& button);  // which shows whom it tells about
bool isMarker(const Node& node);         // dragged along the rows beside it, such as a captain's sign
bool isSeat(const Node& node);           // of a card in a line-up
bool isOneThing(const Node& node);       // its one button has no words: it stands for all around it

// Its children: those of a list in the order of its rows, whose objects are used again
std::vector<std::shared_ptr<Node>> inScreenOrder(const Node& node);

std::string stateOf(const View& control);  // of a field, a slider or a switch

}  // namespace club::terminal
