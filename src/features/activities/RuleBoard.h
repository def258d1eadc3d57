// Opens a dialog with an activity's rules. `text` is the message key of the rules.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
