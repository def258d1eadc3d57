#include "terminal/ChoiceNumbers.h"

#include <algorithm>

#include "libs/Text.h"

namespace club::terminal {
namespace {

constexpr size_t maxRememberedNumbers = 99;

size_t numberOf(const std::string& key, std::map<std::string, size_t>& numbers, const std::string& within) {
  size_t& last = numbers[within];
  const auto [place, isNew] = numbers.try_emplace(within + key, last + 1);
  if (isNew) ++last;
  return place->second;
}

std::string letters(size_t index) {
  constexpr size_t all = 26;
  return index <= all ? std::string(1, static_cast<char>('a' + index - 1)) : 'z' + letters(index - all);
}

std::string wordsOf(const Entry& entry) {
  std::string words = join(entry.columns, " ");
  for (const Choice& choice : entry.choices) words += '\n' + choice.label;
  return words;
}

// Skips letters that are commands, such as q, or directions, such as l for left.
std::string letterOf(size_t index) {
  constexpr std::string_view free = "acefghijkmoptvwxyz";
  return index <= free.size() ? std::string(1, free[index - 1]) : free.back() + letterOf(index - free.size());
}

bool isThere(Page& page, const std::string& key) {
  return std::ranges::any_of(entriesOf(page), [&](const Entry* entry) { return entry->key == key; });
}

}  // namespace

void ChoiceNumbers::assign(Entry& entry, Page& page, NumberedPage& numberedPage) {
  if (entry.choices.empty()) return;
  auto& [isRead, numbers, keys] = numberedPage;
  const std::string words = wordsOf(entry);
  if (const auto before = keys.find(words);
      before != keys.end() && !numbers.contains(entry.key) && !isThere(page, before->second))
    numbers[entry.key] = numbers[before->second];
  keys[words] = entry.key;

  if (page.usesShirtNumbers && entry.shirt.empty()) {
    const bool isSingle = entry.choices.size() == 1;
    for (Choice& choice : entry.choices)
      choice.number = letterOf(numberOf(isSingle ? entry.key : choice.key, numbers, ""));
    return;
  }
  const std::string number =
      page.usesShirtNumbers ? entry.shirt : std::to_string(numberOf(entry.key, numbers, ""));
  for (Choice& choice : entry.choices) {
    const bool isWhole = entry.choices.size() == 1 || choice.label.empty();
    choice.number = number;
    if (!isWhole) choice.number += letters(numberOf(choice.key, numbers, entry.key + '\n'));
  }
}

ChoiceNumbers::NumberedPage& ChoiceNumbers::numberedPageFor(const Page& page) {
  if (std::exchange(screenPath_, page.screenPath) != page.screenPath)
    std::erase_if(numberedScreens_, [](const auto& screen) {
      const auto last = screen.second.numbers.find("");
      return last != screen.second.numbers.end() && last->second > maxRememberedNumbers;
    });
  std::erase_if(numberedDialogs_, [](const auto& dialog) { return dialog.first->isBeingDestroyed(); });
  return page.dialog ? numberedDialogs_[page.dialog] : numberedScreens_[screenPath_ + '\n' + page.title];
}

void ChoiceNumbers::assign(Page& page, bool isRead) {
  NumberedPage& numberedPage = numberedPageFor(page);
  if (!numberedPage.isRead) numberedPage = {};
  numberedPage.isRead |= isRead;
  for (Entry* entry : entriesOf(page)) assign(*entry, page, numberedPage);
}

}  // namespace club::terminal
