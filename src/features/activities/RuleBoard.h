// Opens a dialog with an activity's rules.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& textKey);  // `text` is a message key

}  // namespace club::activities
