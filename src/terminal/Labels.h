// The words for objects that have no text of their own: buttons that are pictures, figures without a caption.
// Screens say them (`host/Labels.h`), and Words.cpp what several share. `ScreensTest.cpp` names the buttons
// that speak otherwise than the game's texts.
#pragma once

#include <string>
#include <string_view>

#include "host/Node.h"

namespace club::terminal {

std::string labelOf(const Node& node);      // "" where its name says nothing
bool hasLabel(const Node& node);            // of its own
bool hasIconLabel(const Node& node);        // "" counts, too
std::string nameOf(const Node& node);       // then by what lies around it
std::string iconLabelOf(const Node& node);  // what a picture tells by being there, or ""
bool hasRole(const Node& node, std::string_view role);
bool isProperName(const Node& text);  // of a person, a club: it comes first
bool isHidden(const Node& node);      // the page has no use for it

std::string plain(const std::string& text);   // without markup, on one line
bool isNumeric(const std::string& text);      // which needs a caption: "5", "100/120", "x20K"
bool isNumber(std::string_view name);         // of a row in a list
bool isStatusLabel(const std::string& text);  // of how something stands, such as "(chosen)"

}  // namespace club::terminal
