#include "terminal/ChoiceNumbers.h"

#include <algorithm>
#include <utility>

#include "host/FixedKeys.h"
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

// Skips letters with another meaning, such as q for quit. The letters of the match menu come late.
std::string choiceLetters(size_t index) {
  constexpr std::string_view unusedLetters = "ahijmopvwxycefgktz";
  return index <= unusedLetters.size() ? std::string(1, unusedLetters[index - 1])
                                       : unusedLetters.back() + choiceLetters(index - unusedLetters.size());
}

// On a page with fixed numbers, the other numbers follow them.
size_t lastFixedNumber(Page& page) {
  size_t last = 0;
  if (std::ranges::any_of(entriesOf(page), [](const Entry* entry) { return isAllDigits(entry->fixedKey); }))
    for (const ObjectKey& each : registeredEntries<ObjectKey>())
      if (isAllDigits(each.key)) last = std::max<size_t>(last, std::stoul(std::string(each.key)));
  return last;
}

}  // namespace

// Keys contain the row's place, so each row below a removed one now has the previous row's key.
void ChoiceNumbers::keepNumbersBelowRemovedRow(Page& page, NumberedPage& numberedPage) {
  auto& [isRead, numbers, rows] = numberedPage;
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

void ChoiceNumbers::assign(Entry& entry, bool usesLetters, std::map<std::string, size_t>& numbers) {
  if (entry.choices.empty() && !entry.isDisabledButton) return;
  if (usesLetters && entry.fixedKey.empty()) {
    const bool isSingle = entry.choices.size() == 1;
    for (Choice& choice : entry.choices)
      choice.number = choiceLetters(findOrAddNumber(isSingle ? entry.key : choice.key, numbers, ""));
    return;
  }
  const std::string number =
      entry.fixedKey.empty() ? std::to_string(findOrAddNumber(entry.key, numbers, "")) : entry.fixedKey;
  if (entry.isDisabledButton) entry.reservedNumber = number;
  for (Choice& choice : entry.choices) {
    const bool isWholeRow = entry.choices.size() == 1 || choice.label.isEmpty();
    choice.number = number;
    if (!isWholeRow) choice.number += buttonLetters(findOrAddNumber(choice.key, numbers, entry.key + '\n'));
  }
}

void ChoiceNumbers::assign(Page& page, bool isRead) {
  const bool isNewScreen = std::exchange(screenPath_, page.screenPath) != page.screenPath;
  std::erase_if(numberedPages_, [&](const auto& each) {
    const auto& dialog = each.first.first;
    return dialog ? dialog->isBeingDestroyed()
                  : isNewScreen && each.second.numbers.at("") > maxRememberedNumbers;
  });
  const std::string name = page.dialog ? "" : page.screenPath + '\n' + page.title;
  NumberedPage& numberedPage = numberedPages_[{page.dialog, name}];
  if (!numberedPage.isRead) numberedPage = {};
  numberedPage.isRead |= isRead;
  numberedPage.numbers.try_emplace("", lastFixedNumber(page));
  keepNumbersBelowRemovedRow(page, numberedPage);
  for (Entry* entry : entriesOf(page)) assign(*entry, page.usesShirtNumbers, numberedPage.numbers);
}

}  // namespace club::terminal
