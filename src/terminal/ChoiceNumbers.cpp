#include "terminal/ChoiceNumbers.h"

#include <algorithm>
#include <utility>

#include "host/FixedKeys.h"
#include "libs/Text.h"
#include "terminal/Layout.h"
#include "terminal/PlainText.h"

namespace club::terminal {
namespace {

constexpr std::string_view buttonLetters = "abcdefghijklmnopqrstuvwxyz";
// Without letters that have another meaning, such as q for quit. Those of the match menu come last.
constexpr std::string_view matchLetters = "ahijmopvwxycefgktz";

// After "z" comes "za".
std::string lettersFor(size_t number, std::string_view alphabet) {
  return number <= alphabet.size() ? std::string(1, alphabet[number - 1])
                                   : alphabet.back() + lettersFor(number - alphabet.size(), alphabet);
}

std::string joinedTextOf(const Entry& entry) {
  std::string text = wordsOf(entry.cells);
  for (const Choice& choice : entry.choices) text += '\n' + wordsOf(choice.label);
  return text;
}

// On a page with fixed numbers, the other numbers follow them.
size_t lastFixedNumber(const Page& page) {
  size_t last = 0;
  if (!page.usesShirtNumbers &&
      std::ranges::any_of(entriesOf(page), [](const Entry* entry) { return isAllDigits(entry->fixedKey); }))
    for (const ObjectKey& each : registeredEntries<ObjectKey>())
      if (isAllDigits(each.key)) last = std::max<size_t>(last, std::stoul(std::string(each.key)));
  return last;
}

}  // namespace

size_t ChoiceNumbers::Numbers::of(const std::string& key) {
  const auto [number, isNew] = byKey.try_emplace(key, last + 1);
  if (isNew) ++last;
  return number->second;
}

// Keys contain the row's place, so each row below a removed one now has the previous row's key.
void ChoiceNumbers::NumberedPage::keepNumbersBelowRemovedRow(const Page& page) {
  const std::vector<ListRow> before = std::exchange(listRows, {});
  for (const Entry* entry : entriesOf(page))
    if (isAllDigits(entry->key.substr(entry->key.rfind('/') + 1)))
      listRows.push_back({entry->key, joinedTextOf(*entry)});
  auto [row, movedRow] = std::ranges::mismatch(before, listRows);
  if (row == before.end() || movedRow == listRows.end() ||
      !std::ranges::equal(row + 1, before.end(), movedRow, listRows.end(), {}, &ListRow::text,
                          &ListRow::text))
    return;
  entries.byKey.erase(row->key);
  for (++row; movedRow != listRows.end(); ++row, ++movedRow)
    if (auto number = entries.byKey.extract(row->key)) {
      number.key() = movedRow->key;
      entries.byKey.insert(std::move(number));
    }
}

void ChoiceNumbers::NumberedPage::assign(Entry& entry, bool usesShirtNumbers) {
  if (entry.choices.empty() && !entry.isDisabledButton) return;
  if (isBalance(entry)) return;  // a hidden number could open a purchase by accident
  entry.number = !entry.fixedKey.empty() ? entry.fixedKey
                 : usesShirtNumbers      ? lettersFor(entries.of(entry.key), matchLetters)
                                         : std::to_string(entries.of(entry.key));
  for (Choice& choice : entry.choices) {
    const bool isWholeRow = entry.choices.size() == 1 || choice.label.isEmpty();
    choice.number =
        entry.number + (isWholeRow ? "" : lettersFor(buttonsByRow[entry.key].of(choice.key), buttonLetters));
  }
}

void ChoiceNumbers::assign(Page& page, bool isRead) {
  // When the player comes back from another screen, he reads the numbers again, so they can start from 1.
  const std::string name = page.dialog ? "" : page.screenPath + '\n' + page.title;
  std::erase_if(numberedPages_, [&](const auto& each) {
    const auto& [dialog, title] = each.first;
    return dialog ? dialog->isBeingDestroyed() : !page.dialog && title != name;
  });
  NumberedPage& numberedPage = numberedPages_[{page.dialog, name}];
  if (!numberedPage.isRead) numberedPage = {.entries = {.last = lastFixedNumber(page)}};
  numberedPage.isRead |= isRead;
  numberedPage.keepNumbersBelowRemovedRow(page);
  // New numbers follow the order on screen. `page` keeps its own order and gets the same numbers.
  Page sortedPage = page;
  if (page.dialog && terminalFeatures.canMoveCursor) arrangeBox(sortedPage);
  sortByImportance(sortedPage);
  for (Page* each : {&sortedPage, &page})
    for (Entry* entry : entriesOf(*each)) numberedPage.assign(*entry, page.usesShirtNumbers);
}

}  // namespace club::terminal
