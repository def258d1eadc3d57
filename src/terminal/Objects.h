// Tells what an object means to a player: a button, a row, a marker. `Texts.h` reads the texts of an object.
#pragma once

#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

View* touchableView(Node& node);         // null if a touch does nothing
bool isMatchDisplay(const Node& node);   // the screen of a match, which accepts touches at times
bool containsButtons(const Node& view);  // has buttons on it
bool isRow(const Node& node);            // of a list
bool belongsToCard(const Node& button);  // shows the card that it is about
bool isMarker(const Node& node);         // moves from row to row, such as the captain's armband
bool isLineUpSlot(const Node& node);     // of a card in a line-up
bool isSingleButton(const Node& node);   // its only button has no label, and so stands for the whole object

// Lists reuse the objects of their rows, so children may be in another order than on the screen.
std::vector<std::shared_ptr<Node>> childrenInScreenOrder(const Node& node);

std::string stateOf(const View& control);  // of a field, a slider or a switch

}  // namespace club::terminal
