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
  const ClubClock clock = club.clock();
  const double now = clock.now();
  if (!record.has(moment)) record.set(moment, now);
  if (record[moment].num() <= now) return now - record[moment].num();
  const double back = clock.back > 0 ? clock.back : now;
  if (!clock.isInDoubt()) record.set(moment, back);
  return now - back;
}

namespace {

constexpr size_t leapsKept = 8;

// Where time was left out, with how much. What was before the first one, nobody knows.
Value leapsOf(const Value& record, const std::string& moment) {
  const std::string name = moment + "Leaps";
  if (!record.has(name)) record.set(name, Value::list({{{"to", record[moment]}}}));
  return record[name];
}

// He never was where he has leapt to. What was paid on the way there stays paid.
void comeBack(const Value& record, const std::string& moment, const Value& leaps, double now) {
  while (leaps.size() > 0 && leaps[leaps.size() - 1]["to"].num() > now) {
    const Value leap = leaps.take(leaps.size() - 1);
    record.set(moment, leap.has("by") ? record[moment].num() - leap["by"].num() : now);
  }
}

}  // namespace

double unpaidTime(const SampleAccount& club, const Value& record, const std::string& moment) {
  const ClubClock clock = club.clock();
  const double now = clock.now();
  if (!record.has(moment)) record.set(moment, now);
  const Value leaps = leapsOf(record, moment);
  if (record[moment].num() > now && !clock.isInDoubt()) comeBack(record, moment, leaps, now);
  return std::max(0.0, now - record[moment].num());
}

void leaveUnpaid(const SampleAccount& club, const Value& record, const std::string& moment) {
  const double rest = unpaidTime(club, record, moment);
  if (rest <= 0) return;
  const Value leaps = leapsOf(record, moment);
  leaps.push({{"to", club.now()}, {"by", rest}});
  if (leaps.size() > leapsKept) leaps.take(0);
  record.set(moment, club.now());
}

double untilNext(double length, const SampleAccount& club) { return length - std::fmod(club.now(), length); }

}  // namespace club
