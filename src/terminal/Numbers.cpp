#include "terminal/Numbers.h"

#include <algorithm>

namespace club::terminal {
namespace {

// Counted within what begins so
size_t numberOf(const std::string& key, std::map<std::string, size_t>& given, const std::string& within) {
  size_t& last = given[within];
  const auto [place, isNew] = given.try_emplace(within + key, last + 1);
  if (isNew) ++last;
  return place->second;
}

// a, b ... z, za, zb ...
std::string letters(size_t place) {
  constexpr size_t all = 26;
  return place <= all ? std::string(1, static_cast<char>('a' + place - 1)) : 'z' + letters(place - all);
}

}  // namespace

void Numbers::give(Entry& entry, std::map<std::string, size_t>& given) {
  if (entry.choices.empty()) return;
  const std::string number = std::to_string(numberOf(entry.key, given, ""));
  for (Choice& choice : entry.choices) {
    const bool isWhole = entry.choices.size() == 1 || choice.label.empty();
    choice.number = number;
    if (!isWhole) choice.number += letters(numberOf(choice.key, given, entry.key + '\n'));
  }
}

void Numbers::give(Page& page) {
  if (const std::string screen = screenName(); screen != screen_) {
    screen_ = screen;
    byLayer_.clear();
  }
  auto& given = byLayer_[page.title];
  for (Entry* entry : entriesOf(page)) give(*entry, given);
}

const Choice* withNumber(const std::vector<Choice>& choices, const std::string& number) {
  const auto found = std::ranges::find(choices, number, &Choice::number);
  return found == choices.end() ? nullptr : &*found;
}

}  // namespace club::terminal
