#include "terminal/ComputerClock.h"

#include <algorithm>
#include <cmath>
#include <ctime>

namespace club::terminal {
namespace {

constexpr double longestFrame = 0.5;  // in seconds
// If the computer's clock jumps back by fewer seconds than this, the game ignores it, so that no time occurs
// twice.
constexpr double ignoredJump = 60;
// The start of 2025. Any earlier date must be wrong.
constexpr double earliestDate = 1'735'689'600;

double read(clockid_t clock) {
  std::timespec time{};
  ::clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

}  // namespace

Moment now() {
  static const Moment earliest{.running = read(CLOCK_BOOTTIME), .date = earliestDate};
  return corrected({.running = read(CLOCK_BOOTTIME), .date = read(CLOCK_REALTIME)}, earliest);
}

Moment corrected(const Moment& said, const Moment& earliest) {
  return {.running = said.running,
          .date = std::max(said.date, earliest.date + said.running - earliest.running)};
}

void runFrame(Host& host, const Moment& last, const Moment& next) {
  const double passed = next.running - last.running, seen = std::min(passed, longestFrame);
  const double isBehind = next.date - (host.time.epoch + passed);
  if (isBehind > 0 || isBehind < -ignoredJump) host.time.epoch += isBehind;
  host.time.unscaled += passed - seen;
  host.time.epoch += passed - seen;
  host.frame(seen);
}

}  // namespace club::terminal
