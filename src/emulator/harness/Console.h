// Arguments, times and the key press of developers' programs.
#pragma once

#include <unistd.h>

#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <ctime>

namespace emulator {

inline std::int64_t numberAt(int argc, char** argv, int index, std::int64_t absent) {
  return argc > index ? std::atoll(argv[index]) : absent;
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
