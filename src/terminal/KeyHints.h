// The hints in the last row, such as "Enter: play". A click on a hint does the same as its key.
#pragma once

#include <string>
#include <vector>

#include "terminal/PageContext.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

struct KeyHint {
  TerminalInput::InputEvent key;
  std::string text;
};
using KeyHints = std::vector<KeyHint>;

// `enterKeyAction` is what Enter does now, such as "Enter: play".
KeyHints keyHintsFor(const PageContext& page, const std::string& typedText, const std::string& enterKeyAction,
                     size_t width);
std::string textOf(const KeyHints& hints);
const KeyHint* hintAt(const KeyHints& hints, size_t column, size_t width);

}  // namespace club::terminal
