#include "terminal/ComputerClock.h"

#include <algorithm>
#include <ctime>

namespace club::terminal {
namespace {

constexpr double longestFrame = 0.5;  // in seconds
// In seconds. The game ignores shorter backward jumps of the computer's clock.
constexpr double longestIgnoredJump = 60;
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
  return withCorrectedDate({.running = read(CLOCK_BOOTTIME), .date = read(CLOCK_REALTIME)}, earliest);
}

Moment withCorrectedDate(const Moment& measured, const Moment& earliest) {
  return {.running = measured.running,
          .date = std::max(measured.date, earliest.date + measured.running - earliest.running)};
}

void runFrame(Host& host, const Moment& last, const Moment& next) {
  const double elapsed = next.running - last.running, frameTime = std::min(elapsed, longestFrame);
  const double lag = next.date - (host.time.unixTime + elapsed);
  if (lag > 0 || lag < -longestIgnoredJump) host.time.unixTime += lag;
  host.time.realTime += elapsed - frameTime;
  host.time.unixTime += elapsed - frameTime;
  host.runFrame(frameTime);
}

}  // namespace club::terminal
