// Opens a dialog that shows rules. `text` is the language key of the rules.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
