// What happens in a match, for developers. Without a sink a line costs one test. A line about an athlete
// begins with the match time and his id.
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

// Something that can't be has happened. It is counted and logged, and the caller goes on with the most
// harmless thing: a match never stops half-way. Tests expect no faults.
[[gnu::format(printf, 2, 3)]] void fault(Match& match, const char* format, ...);
[[gnu::format(printf, 2, 3)]] void fault(const Athlete& athlete, const char* format, ...);

}  // namespace emulator
