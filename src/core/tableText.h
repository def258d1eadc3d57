// Selects a text for the screen. Some rows of tables have a second text for the terminal, where no pictures
// explain the first one:
//
//   tableText(row["name"], row["fullName"])  // "ENG All-Star" on phones, "England All-Star" in the terminal
#pragma once

#include "host/Host.h"
#include "libs/Value.h"

namespace club {

inline Value tableText(const Value& text, const Value& terminalText) {
  return host().options().rendersGraphics || terminalText.isAbsent() ? text : terminalText;
}

}  // namespace club
