// The tables in data/, and a way to visit values in their rows, for the tests in this folder.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/StaticTables.h"

namespace club::datagen {

StaticTables& tables();
bool shipped(std::string_view table);  // true if the table has a file

// Visits what a path names in every row, with the place as text ("Q101 itemDrop.Rand1.eqs.0.0"). Steps are
// joined by dots: a member's name or a list position, or
//   *   every member or item      #   every part of a text split at "#"
//   @   every key                 =   the text before "="
// The empty path is the row itself, and "@" alone the keys of the rows.
using Visit = std::function<void(const std::string& place, const Value& value)>;
void visit(std::string_view table, std::string_view path, const Visit& visitor);

}  // namespace club::datagen
