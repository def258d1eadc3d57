#include "trial/Moments.h"

#include <algorithm>
#include <cmath>

#include "trial/GameServer.h"

namespace club {

double timeLeft(const SampleAccount& club, const Value& record, const std::string& moment, double longest) {
  const double now = club.now();
  if (record[moment].num() > now + longest) record.set(moment, now + longest);
  return std::max(0.0, record[moment].num() - now);
}

double timeSince(const SampleAccount& club, const Value& record, const std::string& moment) {
  const double now = club.now();
  if (!record.has(moment) || record[moment].num() > now) record.set(moment, now);
  return now - record[moment].num();
}

double untilNext(double length, const SampleAccount& club) { return length - std::fmod(club.now(), length); }

}  // namespace club
