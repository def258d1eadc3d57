// Opens a dialog with rules. `text` is their language key.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
