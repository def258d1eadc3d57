// Names objects without a text, such as buttons that are pictures and figures without a caption. Screens define labels
// (`host/Labels.h`), and Labels.cpp has those that several screens share.
#pragma once

#include <string>
#include <string_view>

#include "host/Node.h"

namespace club::terminal {

std::string labelOf(const Node& node);         // "" if the name of the object means nothing
bool hasLabel(const Node& node);               // defined by a screen
bool hasIconLabel(const Node& node);           // even if it is ""
std::string nearestLabelOf(const Node& node);  // or the label of the object around it
std::string iconLabelOf(const Node& node);     // the meaning of a picture, or ""
std::string_view roleOf(const Node& node);     // or ""
inline bool hasRole(const Node& node, std::string_view role) { return roleOf(node) == role; }
inline constexpr std::string_view backRole = "back", closeRole = "close", cancelRole = "cancel";
bool isProperName(const Node& text);  // of a person or a club
bool isHidden(const Node& node);      // not on the page

std::string plain(const std::string& text);      // without markup, on one line
std::string asCaption(const std::string& text);  // "VIP Matches Left:" is "VIP matches left"
bool isNumeric(const std::string& text);         // such as "5", "100/120" or "x20K"
bool isAllDigits(std::string_view name);         // the name of a row
bool isStatusLabel(const std::string& text);     // such as "(chosen)"

}  // namespace club::terminal
