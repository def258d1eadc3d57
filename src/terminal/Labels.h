// Names objects without a text, such as buttons with a picture, or numbers without a caption. Screens define
// labels (`host/Labels.h`), and Labels.cpp has the labels that several screens share.
#pragma once

#include <string>
#include <string_view>

#include "host/Node.h"

namespace club::terminal {

std::string labelOf(const Node& node);  // "" if the object's name has no meaning for a player
bool hasLabel(const Node& node);        // true if a screen defines a label
bool hasIconLabel(const Node& node);    // true even if this label is ""
// The object's label, or the label of the nearest object around it
std::string nearestLabelOf(const Node& node);
std::string iconLabelOf(const Node& node);  // the meaning of a picture, or ""
std::string_view roleOf(const Node& node);  // the role that the screen declares, such as "back", or ""
inline bool hasRole(const Node& node, std::string_view role) { return roleOf(node) == role; }
inline constexpr std::string_view backRole = "back", closeRole = "close", cancelRole = "cancel";
bool isProperName(const Node& text);  // true for the name of a person or a club
bool isHidden(const Node& node);      // true if the page must not show the object

std::string plain(const std::string& text);      // without markup, on one line
std::string asCaption(const std::string& text);  // returns "VIP matches left" for "VIP Matches Left:"
bool isNumeric(const std::string& text);         // true for texts such as "5", "100/120" or "x20K"
bool isAllDigits(std::string_view name);         // true for the names of rows, such as "12"
bool isStatusLabel(const std::string& text);     // true for texts such as "(chosen)"

}  // namespace club::terminal
