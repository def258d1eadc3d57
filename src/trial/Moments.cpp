#include "trial/Moments.h"

#include <algorithm>
#include <cmath>

#include "trial/GameServer.h"

namespace club {

double timeLeft(const GameServer& server, const Value& record, const std::string& moment, double longest) {
  const double now = server.now();
  if (record[moment].num() > now + longest) record.set(moment, now + longest);
  return std::max(0.0, record[moment].num() - now);
}

double timeSince(const GameServer& server, const Value& record, const std::string& moment) {
  const double now = server.now();
  if (!record.has(moment) || record[moment].num() > now) record.set(moment, now);
  return now - record[moment].num();
}

double untilNext(double length, const GameServer& server) { return length - std::fmod(server.now(), length); }

}  // namespace club
