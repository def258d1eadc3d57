// Warnings for a player who is about to quit the game:
//
//   REGISTER(ExitWarning, {[]() -> std::string { return isInQuiz() ? "This quiz isn't over." : ""; }});
#pragma once

#include <string>

#include "libs/Registered.h"

namespace club {

struct ExitWarning {
  std::string (*text)();
};

inline std::string exitWarning() {
  std::string text;
  for (const ExitWarning& source : registeredEntries<ExitWarning>())
    if (const std::string warning = source.text(); !warning.empty())
      text += (text.empty() ? "" : " ") + warning;
  return text;
}

}  // namespace club
