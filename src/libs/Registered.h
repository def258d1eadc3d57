// Tables to which each file adds what belongs to it: before main runs, and never after.
//
//   REGISTER(Report, {"card/sell", "CardSell"}, {"training/start", "Training"});
//   for (const Report& report : registered<Report>()) ...
//
// The files come in no particular order.
#pragma once

#include <initializer_list>
#include <vector>

namespace club {

template <class Entry>
std::vector<Entry>& registered() {
  static std::vector<Entry> all;
  return all;
}

template <class Entry>
bool addRegistered(std::initializer_list<Entry> more) {
  registered<Entry>().insert(registered<Entry>().end(), more);
  return true;
}

}  // namespace club

#define CLUB_JOIN_(a, b) a##b
#define CLUB_JOIN(a, b) CLUB_JOIN_(a, b)
#define REGISTER(Entry, ...)                                              \
  [[maybe_unused]] static const bool CLUB_JOIN(registered, __COUNTER__) = \
      ::club::addRegistered<Entry>({__VA_ARGS__})
