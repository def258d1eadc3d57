#include "terminal/ChoiceNumbers.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/Labels.h"

namespace club::terminal {
namespace {

constexpr size_t maxRememberedNumbers = 99;

size_t findOrAddNumber(const std::string& key, std::map<std::string, size_t>& numbers,
                       const std::string& prefix) {
  size_t& lastNumber = numbers[prefix];
  const auto [numberedKey, isNew] = numbers.try_emplace(prefix + key, lastNumber + 1);
  if (isNew) ++lastNumber;
  return numberedKey->second;
}

std::string buttonLetters(size_t index) {
  constexpr size_t alphabetSize = 26;
  return index <= alphabetSize ? std::string(1, static_cast<char>('a' + index - 1))
                               : 'z' + buttonLetters(index - alphabetSize);
}

std::string joinedTextOf(const Entry& entry) {
  std::string text = wordsOf(entry.cells);
  for (const Choice& choice : entry.choices) text += '\n' + wordsOf(choice.label);
  return text;
}

// Skips letters with another meaning, such as q for quit.
std::string choiceLetters(size_t index) {
  constexpr std::string_view unusedLetters = "acefghijkmoptvwxyz";
  return index <= unusedLetters.size() ? std::string(1, unusedLetters[index - 1])
                                       : unusedLetters.back() + choiceLetters(index - unusedLetters.size());
}

bool isOnPage(Page& page, const std::string& key) {
  return std::ranges::any_of(entriesOf(page), [&](const Entry* entry) { return entry->key == key; });
}

}  // namespace

// Keys contain the row's place, so each row below a removed one now has the previous row's key.
void ChoiceNumbers::keepNumbersBelowRemovedRow(Page& page, NumberedPage& numberedPage) {
  auto& [isRead, numbers, keys, rows] = numberedPage;
  const std::vector<ListRow> before = std::exchange(rows, {});
  for (const Entry* entry : entriesOf(page))
    if (isAllDigits(entry->key.substr(entry->key.rfind('/') + 1)))
      rows.push_back({entry->key, joinedTextOf(*entry)});
  auto [row, movedRow] = std::ranges::mismatch(before, rows);
  if (row == before.end() || movedRow == rows.end() ||
      !std::ranges::equal(row + 1, before.end(), movedRow, rows.end(), {}, &ListRow::text, &ListRow::text))
    return;
  for (numbers.erase(row->key); movedRow != rows.end(); ++movedRow)
    if (auto number = numbers.extract((++row)->key)) {
      number.key() = movedRow->key;
      numbers.insert(std::move(number));
    }
}

void ChoiceNumbers::assign(Entry& entry, Page& page, NumberedPage& numberedPage) {
  auto& [isRead, numbers, keys, listRows] = numberedPage;
  if (entry.isDisabledButton) entry.reservedNumber = std::to_string(findOrAddNumber(entry.key, numbers, ""));
  if (entry.choices.empty()) return;
  const std::string text = joinedTextOf(entry);
  if (const auto earlierKey = keys.find(text);
      earlierKey != keys.end() && numbers.contains(earlierKey->second) && !numbers.contains(entry.key) &&
      !isOnPage(page, earlierKey->second))
    numbers[entry.key] = numbers[earlierKey->second];
  keys[text] = entry.key;

  if (page.usesShirtNumbers && entry.shortcutInMatch.empty()) {
    const bool isSingle = entry.choices.size() == 1;
    for (Choice& choice : entry.choices)
      choice.number = choiceLetters(findOrAddNumber(isSingle ? entry.key : choice.key, numbers, ""));
    return;
  }
  const std::string number =
      page.usesShirtNumbers ? entry.shortcutInMatch : std::to_string(findOrAddNumber(entry.key, numbers, ""));
  for (Choice& choice : entry.choices) {
    const bool isWholeRow = entry.choices.size() == 1 || choice.label.isEmpty();
    choice.number = number;
    if (!isWholeRow) choice.number += buttonLetters(findOrAddNumber(choice.key, numbers, entry.key + '\n'));
  }
}

ChoiceNumbers::NumberedPage& ChoiceNumbers::findOrAddNumberedPage(const Page& page) {
  if (std::exchange(screenPath_, page.screenPath) != page.screenPath)
    std::erase_if(numberedScreens_, [](const auto& screen) {
      const auto lastNumber = screen.second.numbers.find("");
      return lastNumber != screen.second.numbers.end() && lastNumber->second > maxRememberedNumbers;
    });
  std::erase_if(numberedDialogs_, [](const auto& dialog) { return dialog.first->isBeingDestroyed(); });
  return page.dialog ? numberedDialogs_[page.dialog] : numberedScreens_[screenPath_ + '\n' + page.title];
}

void ChoiceNumbers::assign(Page& page, bool isRead) {
  NumberedPage& numberedPage = findOrAddNumberedPage(page);
  if (!numberedPage.isRead) numberedPage = {};
  numberedPage.isRead |= isRead;
  keepNumbersBelowRemovedRow(page, numberedPage);
  for (Entry* entry : entriesOf(page)) assign(*entry, page, numberedPage);
}

}  // namespace club::terminal
