// Opens a dialog with an activity's rules.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& textKey);

}  // namespace club::activities
