// Commands for developers: `open PATH`, `tap NAME`, `tree` and `server URL`
#pragma once

#include <optional>
#include <string>

#include "tessel/Screen.h"

namespace club::terminal {

// Returns a message for the developer, or nothing if the line isn't such a command.
std::optional<std::string> runDeveloperCommand(const std::string& line);

void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
