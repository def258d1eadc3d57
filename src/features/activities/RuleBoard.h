// A dialog with a title and a text, for several activities
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
