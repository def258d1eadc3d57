#include "terminal/SeenPages.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "libs/Text.h"
#include "terminal/Consequences.h"
#include "terminal/Labels.h"
#include "terminal/ParsedLine.h"

namespace club::terminal {
namespace {

constexpr double timeToReadPrice = 1, timeToOpenPage = 0.5;  // in seconds

std::string withoutWords(const std::string& text, const auto& isOmitted) {
  std::vector<std::string> words = split(text, " ");
  std::erase_if(words, isOmitted);
  return join(words, " ");
}

std::string firstTextOfRow(const Choice& choice) {
  return choice.cellsInRow.empty() ? "" : withoutWords(wordsOf(choice.cellsInRow.front()), looksNumeric);
}

}  // namespace

// Ignores numbers in the choice's name, because they can change.
std::string meaningOf(const Choice& choice) {
  return choice.key + ' ' + withoutWords(nameOf(choice), looksNumeric);
}

// Leaves out countdowns, because the offer stays the same while they run.
std::string textWithoutCountdowns(const Choice& choice) {
  return choice.number + ' ' + withoutWords(textOf(choice), [](const std::string& word) {
           return looksNumeric(word) && word.find(':') != word.npos;
         });
}

void SeenPages::record(const Page& page, const std::vector<Choice>& choices, double now, double touchedAt) {
  if (!isCurrentPage(page)) {
    const auto isOpen = [&](const OpenPage& open) { return open.isSamePage(page); };
    const bool wasOpen = std::ranges::any_of(openPages_, isOpen);
    const bool wasUnderDialog = wasOpen && openPages_.back().dialog;
    if (!wasOpen && !page.dialog) closeDialogs();
    if (!wasOpen) openPages_.push_back({page.title, page.dialog});
    if (!wasOpen && page.dialog)
      openPages_.back().position = std::exchange(positionsInClosedDialogs_[page.title], {});
    while (!isCurrentPage(page)) openPages_.pop_back();
    if (!wasUnderDialog) openPages_.back().shownChoicesByKey.clear();
    // A page that opens by itself, such as a letter, surprises a player who is typing.
    const bool isExpected = touchedAt >= pageChangedAt_ || now < touchedAt + timeToOpenPage;
    timeToNotice_ = isExpected ? timeToNoticeExpectedPage : timeToNoticeOtherPage;
    pageChangedAt_ = now;
  }
  for (const Choice& choice : choices) {
    if (!choice.hasConsequences) continue;
    ShownChoice& shown = openPages_.back().shownChoicesByKey[choice.key];
    if (std::string text = textWithoutCountdowns(choice); shown.text != text) shown = {std::move(text), now};
  }
  choiceHistory_.emplace_back(now, choices);
  while (choiceHistory_.size() > 1 && choiceHistory_[1].first <= now - timeToReadPrice)
    choiceHistory_.pop_front();
}

// A choice on another sheet counts as unread. So does a choice in a new row, because a click may have been meant
// for the previous choice there.
void SeenPages::recordPlaces(const std::vector<ClickArea>& areas, const std::vector<Choice>& choices,
                             double now) {
  for (auto& [key, shown] : openPages_.back().shownChoicesByKey) {
    const auto area = std::ranges::find(areas, key, [&](const ClickArea& each) -> const std::string& {
      return choices[each.choiceIndex].key;
    });
    const std::optional<size_t> row = area == areas.end() ? std::nullopt : std::optional(area->row);
    if (!row || (shown.row && shown.row != row)) shown.shownAt = now;
    shown.row = row;
  }
}

// A screen closes the dialogs below it. They open again when the player comes back.
void SeenPages::closeDialogs() {
  for (const OpenPage& open : openPages_)
    if (open.dialog) positionsInClosedDialogs_[open.title] = open.position;
  std::erase_if(openPages_, std::mem_fn(&OpenPage::dialog));
}

void SeenPages::recordInput(double now) {
  if (choiceHistory_.empty()) return;
  lastInputAt_ = now;
  const auto isOld = [&](const auto& page) { return page.first <= now - timeToNotice_; };
  const auto lastReadPage = std::ranges::find_if(choiceHistory_.rbegin(), choiceHistory_.rend(), isOld);
  recentChoices_ = (lastReadPage == choiceHistory_.rend() ? choiceHistory_.front() : *lastReadPage).second;
  olderChoices_ = choiceHistory_.front().second;
}

bool SeenPages::canPlayerHaveNoticedPage(double now) const { return now >= pageChangedAt_ + timeToNotice_; }

bool SeenPages::hasPlayerRead(const std::string& typedLine, const Choice& choice) const {
  // A button that has just been used may now do something else, such as "resign" after "join".
  const bool needsTime = choice.hasConsequences || choice.key == openPages_.back().lastFreeChoiceKey;
  const ParsedLine earlierMatch =
      typedLine.empty() ? ParsedLine() : parseLine(needsTime ? olderChoices_ : recentChoices_, typedLine);
  if (earlierMatch.choice && meaningOf(*earlierMatch.choice) != meaningOf(choice)) return false;
  // If a row of the list has disappeared, the next row may now have its key.
  const auto earlierChoice = std::ranges::find(olderChoices_, choice.key, &Choice::key);
  if (!typedLine.empty() && earlierChoice != olderChoices_.end() &&
      firstTextOfRow(*earlierChoice) != firstTextOfRow(choice))
    return false;
  if (!choice.hasConsequences) return true;
  if (earlierMatch.isAmbiguous) return false;
  const auto& shownChoices = openPages_.back().shownChoicesByKey;
  const auto shown = shownChoices.find(choice.key);
  return shown != shownChoices.end() && shown->second.text == textWithoutCountdowns(choice) &&
         lastInputAt_ - shown->second.shownAt >= timeToReadPrice;
}

bool SeenPages::detectNewPrice(const Choice& choice) {
  const bool isPaid = choice.hasConsequences && isPurchase(*choice.view);
  return std::exchange(openPages_.back().lastFreeChoiceKey, isPaid ? "" : choice.key) == choice.key && isPaid;
}

}  // namespace club::terminal
