// Writes a log of the match for developers.
#pragma once

#include <string_view>

namespace emulator {

struct Athlete;
struct Match;

struct LogSink {
  virtual ~LogSink() = default;
  virtual void write(std::string_view line) = 0;
};

[[gnu::format(printf, 2, 3)]] void note(const Match& match, const char* format, ...);
[[gnu::format(printf, 2, 3)]] void note(const Athlete& athlete, const char* format, ...);

// Reports a situation that should be impossible. The match continues.
[[gnu::format(printf, 2, 3)]] void fault(Match& match, const char* format, ...);
[[gnu::format(printf, 2, 3)]] void fault(const Athlete& athlete, const char* format, ...);

}  // namespace emulator
