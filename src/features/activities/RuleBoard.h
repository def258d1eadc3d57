// A title and a text, for activities that share this board.
#pragma once

#include <string>

namespace club::activities {

void showRules(const std::string& text);

}  // namespace club::activities
