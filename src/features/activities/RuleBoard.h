// `text` is a key in the language file.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
