#include "terminal/SeenPages.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "host/Time.h"
#include "libs/Text.h"
#include "terminal/Consequences.h"
#include "terminal/Labels.h"
#include "terminal/ParsedLine.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

constexpr double timeToReadPrice = 1, timeToOpenPage = 0.5;  // in seconds

double now() { return hostTime().realTime; }

std::string withoutWords(const std::string& text, const auto& isOmitted) {
  std::vector<std::string> words = split(text, " ");
  std::erase_if(words, isOmitted);
  return join(words, " ");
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

// ---- The page ----

void SeenPages::record(const Page& page, const std::vector<Choice>& choices) {
  if (!isCurrentPage(page)) openPage(page);
  for (const Choice& choice : choices) {
    if (!choice.hasConsequences) continue;
    ShownChoice& shown = openPages_.back().shownChoicesByKey[choice.key];
    if (std::string text = textWithoutCountdowns(choice); shown.text != text)
      shown = {std::move(text), now()};
  }
  choiceHistory_.push_back({now(), choices});
  while (choiceHistory_.size() > 1 && choiceHistory_[1].time <= now() - timeToReadPrice)
    choiceHistory_.pop_front();
}

void SeenPages::openPage(const Page& page) {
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
  const bool isExpected = touchedAt_ >= pageChangedAt_ || now() < touchedAt_ + timeToOpenPage;
  timeToNotice_ = isExpected ? timeToNoticeExpectedPage : timeToNoticeOtherPage;
  pageChangedAt_ = now();
}

// A screen closes the dialogs below it. They open again when the player comes back.
void SeenPages::closeDialogs() {
  for (const OpenPage& open : openPages_)
    if (open.dialog) positionsInClosedDialogs_[open.title] = open.position;
  std::erase_if(openPages_, std::mem_fn(&OpenPage::dialog));
}

// A choice on another sheet counts as unread. So does a choice in a new row, because a click may have been meant
// for the previous choice there.
void SeenPages::recordPlaces(const std::vector<ClickArea>& areas, const std::vector<Choice>& choices) {
  for (auto& [key, shown] : openPages_.back().shownChoicesByKey) {
    const auto area = std::ranges::find(areas, key, [&](const ClickArea& each) -> const std::string& {
      return choices[each.choiceIndex].key;
    });
    const std::optional<size_t> row = area == areas.end() ? std::nullopt : std::optional(area->row);
    if (!row || (shown.row && shown.row != row)) shown.shownAt = now();
    shown.row = row;
  }
}

// ---- Input ----

void SeenPages::recordInput() {
  if (choiceHistory_.empty()) return;
  lastInputAt_ = now();
  const auto isOld = [&](const ChoicesAtTime& page) { return page.time <= now() - timeToNotice_; };
  const auto lastReadPage = std::ranges::find_if(choiceHistory_.rbegin(), choiceHistory_.rend(), isOld);
  recentChoices_ = (lastReadPage == choiceHistory_.rend() ? choiceHistory_.front() : *lastReadPage).choices;
  olderChoices_ = choiceHistory_.front().choices;
}

void SeenPages::recordTouch(const Choice* choice) {
  touchedAt_ = now();
  openPages_.back().lastFreeChoiceKey = choice && !isPurchase(*choice->view) ? choice->key : "";
}

// ---- What he can have read ----

bool SeenPages::canPlayerHaveNoticedPage() const { return now() >= pageChangedAt_ + timeToNotice_; }

bool SeenPages::hasPlayerRead(const Choice& choice, const std::string& typedLine) const {
  const OpenPage& page = openPages_.back();
  // A button that the player has just used may now do something else, such as "resign" after "join".
  const bool needsTime = choice.hasConsequences || choice.key == page.lastFreeChoiceKey;
  const std::vector<Choice>& earlierChoices = needsTime ? olderChoices_ : recentChoices_;
  // If a row of the list has disappeared, the next row may now have its key.
  const auto earlier = std::ranges::find(earlierChoices, choice.key, &Choice::key);
  if (earlier != earlierChoices.end() && meaningOf(*earlier) != meaningOf(choice)) return false;
  const ParsedLine meant = typedLine.empty() ? ParsedLine() : parseLine(earlierChoices, typedLine);
  if (meant.choice && meaningOf(*meant.choice) != meaningOf(choice)) return false;
  if (!choice.hasConsequences) return true;
  const auto shown = page.shownChoicesByKey.find(choice.key);
  return !meant.isAmbiguous && shown != page.shownChoicesByKey.end() &&
         shown->second.text == textWithoutCountdowns(choice) &&
         lastInputAt_ - shown->second.shownAt >= timeToReadPrice;
}

bool SeenPages::detectNewPrice(const Choice& choice) {
  std::string& lastFreeKey = openPages_.back().lastFreeChoiceKey;
  const bool isNew = choice.key == lastFreeKey && choice.hasConsequences && isPurchase(*choice.view);
  if (isNew) lastFreeKey.clear();
  return isNew;
}

bool SeenPages::hasMissedDecision() const {
  const auto hasDecision = [](const ChoicesAtTime& page) {
    return std::ranges::any_of(page.choices, isMatchDecision);
  };
  return std::ranges::any_of(choiceHistory_, hasDecision) && !hasDecision(choiceHistory_.back()) &&
         touchedAt_ < choiceHistory_.front().time;
}

}  // namespace club::terminal
