#include "emulator/match/MatchLog.h"

#include <cstdarg>
#include <cstdio>

#include "emulator/state/Match.h"

namespace emulator {
namespace {

void write(const Match& match, const Athlete* athlete, const char* format, std::va_list values) {
  if (!match.log) return;
  char text[256];
  std::vsnprintf(text, sizeof text, format, values);
  char line[320];
  if (athlete) {
    std::snprintf(line, sizeof line, "[%.1f] [athlete %d] %s", seconds(match.currentTime), athlete->id, text);
  } else {
    std::snprintf(line, sizeof line, "[%.1f] %s", seconds(match.currentTime), text);
  }
  match.log->write(line);
}

}  // namespace

void note(const Match& match, const char* format, ...) {
  std::va_list values;
  va_start(values, format);
  write(match, nullptr, format, values);
  va_end(values);
}

void note(const Athlete& athlete, const char* format, ...) {
  std::va_list values;
  va_start(values, format);
  write(*athlete.match, &athlete, format, values);
  va_end(values);
}

void fault(Match& match, const char* format, ...) {
  ++match.errorCount;
  std::va_list values;
  va_start(values, format);
  write(match, nullptr, format, values);
  va_end(values);
}

void fault(const Athlete& athlete, const char* format, ...) {
  ++athlete.match->errorCount;
  std::va_list values;
  va_start(values, format);
  write(*athlete.match, &athlete, format, values);
  va_end(values);
}

}  // namespace emulator
