// Warnings for a player who is about to quit the game:
//
//   REGISTER(ExitWarning, {[] { return isInQuiz() ? "This quiz isn't over." : ""; }});
#pragma once

#include <string>

#include "libs/Registered.h"

namespace club {

struct ExitWarning {
  std::string (*tell)();
};

inline std::string exitWarning() {
  std::string text;
  for (const ExitWarning& loss : registered<ExitWarning>())
    if (const std::string words = loss.tell(); !words.empty()) text += (text.empty() ? "" : " ") + words;
  return text;
}

}  // namespace club
