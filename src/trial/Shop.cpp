#include "trial/Shop.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"
#include "trial/GameServer.h"

namespace club {
namespace {

constexpr size_t daysKept = 14;  // beside today

// How often each request succeeded since then
Value deedsSince(const SampleAccount& club, const Value& before) {
  const Value since = Value::record();
  for (const auto& [path, times] : club.remembered("deeds").entries())
    if (const double more = times.num() - before[path].num(); more > 0) since.set(path, more);
  return since;
}

Value earliestOf(const Value& days) {
  return std::ranges::min(days.entriesInPlace(), {}, [](const auto& day) { return day.key.num(); }).key;
}

// The date may have been wrong, or be so now: on a day to which he comes back he finds what he had done.
void changeDay(const SampleAccount& club, const Value& done, double day) {
  const Value last = done.clone(), others = last.has("others") ? last.take("others") : Value::record();
  if (last.has("day")) {
    last.set("deeds", deedsSince(club, last.take("deedsBefore")));
    others.set(last["day"].text(), last);
  }
  const Value before = others.take(Value(day).text());
  while (others.size() > daysKept) others.take(earliestOf(others));
  done.clear();
  for (const auto& [what, value] : before.entries()) done.set(what, value);
  done.set("day", day);
  done.set("deedsBefore", deedsSince(club, done.take("deeds")));
  done.set("others", others);
}

}  // namespace

Value today(const SampleAccount& club) {
  const Value done = club.remembered("today");
  const double now = std::floor(club.now() / aDay);
  if (done["day"].num() != now) changeDay(club, done, now);
  return done;
}

int itemsOf(const SampleAccount& club, const Value& id) {
  for (const Value& item : club.player["item"].items())
    if (item["id"].text() == id.text()) return item["num"].toint();
  return 0;
}

int countIn(const Value& asked) {
  constexpr int most = 1'000'000;   // so that what they cost, and what is in them, can be counted
  const int count = asked.toint();  // which rounds
  if (count < 1 || count > most || count != asked.num()) throw Refused{"There can't be so many."};
  return count;
}

double timesDone(const SampleAccount& club, const char* path) { return club.remembered("deeds")[path].num(); }
double timesToday(const SampleAccount& club, const char* path) {
  const Value before = today(club)["deedsBefore"];
  return timesDone(club, path) - before[path].num();
}

Value sell(const SampleAccount& club, const Sale& sale) {
  const double sold = sale.record["cnt"].num() + sale.count;
  if (sale.count < 1 || sale.price < 0) throw Refused{"There is nothing to buy."};
  if (sale.limit > 0 && sold > sale.limit) throw Refused{"You can't buy more of these."};
  const Value cost = club.pay(sale.currency, sale.price);
  if (sale.record.isRecord()) sale.record.set("cnt", sold);
  return {{"cost", cost}, {"contents", club.give(sale.contents)}, {"cnt", sold}};
}

}  // namespace club
