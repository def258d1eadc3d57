// Looks up the labels and roles that screens define with `LABELS` and `ROLES`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "host/Node.h"

namespace club::terminal {

std::string labelOf(const Node& node);
bool hasDefinedLabel(const Node& node);
bool hasDefinedIconLabel(const Node& node);
std::string iconLabelOf(const Node& node);
std::string_view roleOf(const Node& node);
std::string_view fixedKeyOf(const Node& button);
inline bool hasRole(const Node& node, std::string_view role) { return roleOf(node) == role; }
bool isProperName(const Node& text);
bool hasHiddenLabel(const Node& node);
// Returns the entries that apply to an object, such as "LABELS shop/value".
std::vector<std::string> labelEntriesOf(const Node& node);

}  // namespace club::terminal
