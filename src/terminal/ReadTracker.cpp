#include "terminal/ReadTracker.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Marks.h"
#include "terminal/ParsedLine.h"

namespace club::terminal {
namespace {

constexpr double glance = 0.25, secondThought = 1;  // s

std::string withoutWords(const std::string& text, const auto& areMinor) {
  std::vector<std::string> words = split(text, " ");
  std::erase_if(words, areMinor);
  return join(words, " ");
}

// What else its row says may change without making it another thing.
std::string meaningOf(const Choice& choice) {
  return choice.key + ' ' + withoutWords(nameOf(choice), isNumeric);
}

// Who stands in a row
std::string subjectOf(const Choice& choice) {
  return choice.row.empty() ? "" : withoutWords(withoutMarks(choice.row.front()), isNumeric);
}

}  // namespace

// Nor do clocks and marks make another offer of it, but another price does.
std::string offerText(const Choice& choice) {
  return choice.number + ' ' + withoutWords(withoutMarks(textOf(choice)), [](const std::string& word) {
           return isNumeric(word) && word.find(':') != word.npos;
         });
}

void ReadTracker::recordPage(const std::vector<Choice>& choices, double now) {
  for (const Choice& choice : choices) {
    if (!choice.costs) continue;
    SeenOffer& known = offersByKey_[choice.key];
    if (std::string words = offerText(choice); known.words != words) known = {std::move(words), now};
  }
  recentPages_.emplace_back(now, choices);
  while (recentPages_.size() > 1 && recentPages_[1].first <= now - secondThought) recentPages_.pop_front();
}

void ReadTracker::recordTyping() {
  if (recentPages_.empty()) return;
  typedAt_ = recentPages_.back().first;
  const auto isOld = [&](const auto& page) { return page.first <= typedAt_ - glance; };
  const auto read = std::ranges::find_if(recentPages_.rbegin(), recentPages_.rend(), isOld);
  readChoices_ = (read == recentPages_.rend() ? recentPages_.front() : *read).second;
  olderChoices_ = recentPages_.front().second;
}

bool ReadTracker::hasBeenRead(const std::string& line, const Choice& meant) const {
  const ParsedLine before =
      line.empty() ? ParsedLine() : parseLine(meant.costs ? olderChoices_ : readChoices_, line);
  if (before.choice && meaningOf(*before.choice) != meaningOf(meant)) return false;
  // Those below have moved up since a row has gone.
  const auto stoodHere = std::ranges::find(olderChoices_, meant.key, &Choice::key);
  if (!line.empty() && stoodHere != olderChoices_.end() && subjectOf(*stoodHere) != subjectOf(meant))
    return false;
  if (!meant.costs) return true;
  if (before.isUnclear) return false;
  const auto offer = offersByKey_.find(meant.key);
  return offer != offersByKey_.end() && offer->second.words == offerText(meant) &&
         typedAt_ - offer->second.since >= secondThought;
}

}  // namespace club::terminal
