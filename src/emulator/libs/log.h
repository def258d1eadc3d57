// The simulator's diagnostic lines, and the end of a run that has come into a state which can't be.
#pragma once

#include <sstream>
#include <stdexcept>
#include <string>

namespace emulator::log {

enum class Level { Debug, Info, Warning, Error };

// Lines below this level cost nothing: they aren't even put together.
inline constexpr Level level = Level::Warning;

void print(Level level, const std::string& message);  // "[WARNING] message" on the error stream

template <Level at, class... Parts>
void write(const Parts&... parts) {
  if constexpr (at >= level) {
    std::ostringstream message;
    (message << ... << parts);
    print(at, message.str());
  }
}

template <class... Parts>
void debug(const Parts&... parts) {
  write<Level::Debug>(parts...);
}
template <class... Parts>
void info(const Parts&... parts) {
  write<Level::Info>(parts...);
}
template <class... Parts>
void warning(const Parts&... parts) {
  write<Level::Warning>(parts...);
}

// Ends the simulation: the message is what the exception says.
template <class... Parts>
[[noreturn]] void error(const Parts&... parts) {
  std::ostringstream message;
  (message << ... << parts);
  print(Level::Error, message.str());
  throw std::logic_error(message.str());
}

}  // namespace emulator::log
