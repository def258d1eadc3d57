#include "emulator/libs/log.h"

#include <iostream>

namespace emulator::log {

void print(Level at, const std::string& message) {
  static constexpr const char* tags[] = {"DEBUG", "INFO", "WARNING", "ERROR"};
  std::clog << '[' << tags[static_cast<int>(at)] << "] " << message << '\n';
}

}  // namespace emulator::log
