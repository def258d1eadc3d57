// Helpers for command-line programs: numeric arguments, processor time, and a pause before the program exits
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

template <class Number = std::int64_t>
Number numberArgument(int argc, char** argv, int index, std::type_identity_t<Number> defaultValue,
                      std::type_identity_t<Number> minimum = std::numeric_limits<Number>::lowest()) {
  if (argc <= index) return defaultValue;
  const char* const last = argv[index] + std::strlen(argv[index]);
  Number number = 0;
  const auto [end, error] = std::from_chars(argv[index], last, number);
  if (error == std::errc() && end == last && number >= minimum) return number;
  std::fprintf(stderr, "%s: no such number: %s\n", argv[0], argv[index]);
  std::exit(2);
}

inline int matchCountArgument(int argc, char** argv, int defaultCount) {
  return numberArgument<int>(argc, argv, 1, defaultCount, 1);
}

inline double threadCpuSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

inline void waitForEnterKey() {
  if (isatty(STDIN_FILENO) && isatty(STDOUT_FILENO)) std::getchar();
}

}  // namespace emulator
