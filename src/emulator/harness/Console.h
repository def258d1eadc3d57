// Arguments, times and the key press of developers' programs.
#pragma once

#include <unistd.h>

#include <charconv>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <limits>
#include <type_traits>

namespace emulator {

// A mistyped number ends the program, which would else play another match, or none.
template <class Number = std::int64_t>
Number numberAt(int argc, char** argv, int index, std::type_identity_t<Number> absent,
                std::type_identity_t<Number> least = std::numeric_limits<Number>::lowest()) {
  if (argc <= index) return absent;
  const char* const last = argv[index] + std::strlen(argv[index]);
  Number number = 0;
  const auto [end, error] = std::from_chars(argv[index], last, number);
  if (error == std::errc() && end == last && number >= least) return number;
  std::fprintf(stderr, "%s: no such number: %s\n", argv[0], argv[index]);
  std::exit(2);
}

// How many matches to play, always the first argument.
inline int runsAt(int argc, char** argv, int defaultCount) {
  return numberAt<int>(argc, argv, 1, defaultCount, 1);
}

// Of this thread, s.
inline double processorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// Keeps a window open that would close with the program. Scripts aren't held up.
inline void waitForKey() {
  if (isatty(STDIN_FILENO) && isatty(STDOUT_FILENO)) std::getchar();
}

}  // namespace emulator
