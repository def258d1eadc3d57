// The words for objects that have no text of their own: buttons that are pictures, figures without a caption.
// Screens say them (`host/Words.h`), and Words.cpp what several share. `ScreensTest.cpp` names the buttons
// that speak otherwise than the game's texts.
#pragma once

#include <string>
#include <string_view>

#include "host/Node.h"

namespace club::terminal {

std::string wordsOf(const Node& node);  // "" where its name says nothing
bool hasWords(const Node& node);        // of its own
bool hasSign(const Node& node);         // "" counts, too
std::string nameOf(const Node& node);   // then by what lies around it
std::string signOf(const Node& node);   // what a picture tells by being there, or ""
bool hasRole(const Node& node, std::string_view role);
bool isItsName(const Node& text);  // of a person, a club: it comes first
bool isLeftOut(const Node& node);  // the page has no use for it

std::string plain(const std::string& text);  // without markup, on one line
bool isFigure(const std::string& text);      // which needs a caption: "5", "100/120", "x20K"
bool isNumber(std::string_view name);        // of a row in a list
bool isSign(const std::string& text);        // of how something stands, such as "(chosen)"

}  // namespace club::terminal
