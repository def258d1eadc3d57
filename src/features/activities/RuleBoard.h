// A dialog with a title and text, used by several activities
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
