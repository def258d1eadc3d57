#include "terminal/SeenPages.h"

#include <algorithm>
#include <functional>

#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Marks.h"
#include "terminal/ParsedLine.h"

namespace club::terminal {
namespace {

constexpr double timeToNoticePage = 0.25, timeToReadPrice = 1;  // in seconds

std::string withoutWords(const std::string& text, const auto& areMinor) {
  std::vector<std::string> words = split(text, " ");
  std::erase_if(words, areMinor);
  return join(words, " ");
}

// Ignores numbers in the choice's name, because they can change.
std::string meaningOf(const Choice& choice) {
  return choice.key + ' ' + withoutWords(nameOf(choice), looksNumeric);
}

std::string firstTextOfRow(const Choice& choice) {
  return choice.row.empty() ? "" : withoutWords(withoutMarks(choice.row.front()), looksNumeric);
}

}  // namespace

// Leaves out countdowns, because the offer stays the same while they run.
std::string offerText(const Choice& choice) {
  return choice.number + ' ' + withoutWords(withoutMarks(textOf(choice)), [](const std::string& word) {
           return looksNumeric(word) && word.find(':') != word.npos;
         });
}

void SeenPages::record(const Page& page, const std::vector<Choice>& choices, double now) {
  if (!isCurrent(page)) {
    const auto isOpen = [&](const OpenPage& open) { return open.shows(page); };
    const bool isKnown = std::ranges::any_of(openPages_, isOpen);
    hasPageReappeared_ = isKnown && openPages_.back().dialog;
    if (!isKnown && !page.dialog) std::erase_if(openPages_, std::mem_fn(&OpenPage::dialog));
    if (!isKnown) openPages_.push_back({page.title, page.dialog});
    while (!isCurrent(page)) openPages_.pop_back();
    if (!hasPageReappeared_) forgetOffers();
    pageChangedAt_ = now;
  }
  for (const Choice& choice : choices) {
    if (!choice.costs) continue;
    SeenOffer& known = openPages_.back().offersByKey[choice.key];
    if (std::string words = offerText(choice); known.words != words) known = {std::move(words), now};
  }
  recentPages_.emplace_back(now, choices);
  while (recentPages_.size() > 1 && recentPages_[1].first <= now - timeToReadPrice) recentPages_.pop_front();
}

void SeenPages::recordTyping(double now) {
  if (recentPages_.empty()) return;
  typedAt_ = now;
  const auto isOld = [&](const auto& page) { return page.first <= now - timeToNoticePage; };
  const auto read = std::ranges::find_if(recentPages_.rbegin(), recentPages_.rend(), isOld);
  recentChoices_ = (read == recentPages_.rend() ? recentPages_.front() : *read).second;
  olderChoices_ = recentPages_.front().second;
}

bool SeenPages::hasHadTimeToRead(double now) const { return now >= pageChangedAt_ + timeToNoticePage; }

bool SeenPages::hasBeenRead(const std::string& line, const Choice& meant) const {
  const ParsedLine before =
      line.empty() ? ParsedLine() : parseLine(meant.costs ? olderChoices_ : recentChoices_, line);
  if (before.choice && meaningOf(*before.choice) != meaningOf(meant)) return false;
  // If a row of the list has disappeared, the next row may now have its key.
  const auto earlierChoice = std::ranges::find(olderChoices_, meant.key, &Choice::key);
  if (!line.empty() && earlierChoice != olderChoices_.end() &&
      firstTextOfRow(*earlierChoice) != firstTextOfRow(meant))
    return false;
  if (!meant.costs) return true;
  if (before.isAmbiguous) return false;
  const auto& offersByKey = openPages_.back().offersByKey;
  const auto offer = offersByKey.find(meant.key);
  return offer != offersByKey.end() && offer->second.words == offerText(meant) &&
         typedAt_ - offer->second.since >= timeToReadPrice;
}

}  // namespace club::terminal
