// Tables whose entries are declared in several files, in no particular order:
//
//   REGISTER(Report, {"card/sell", "CardSell"}, {"training/start", "Training"});
//   for (const Report& report : registeredEntries<Report>()) ...
#pragma once

#include <initializer_list>
#include <vector>

namespace club {

template <class Entry>
std::vector<Entry>& registeredEntries() {
  static std::vector<Entry> all;
  return all;
}

template <class Entry>
bool registerEntries(std::initializer_list<Entry> entries) {
  registeredEntries<Entry>().insert(registeredEntries<Entry>().end(), entries);
  return true;
}

}  // namespace club

#define CLUB_JOIN_(a, b) a##b
#define CLUB_JOIN(a, b) CLUB_JOIN_(a, b)
#define REGISTER(Entry, ...)                                              \
  [[maybe_unused]] static const bool CLUB_JOIN(registered, __COUNTER__) = \
      ::club::registerEntries<Entry>({__VA_ARGS__})
