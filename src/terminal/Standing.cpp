#include "terminal/Standing.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
#include "terminal/Marks.h"
#include "terminal/Typed.h"
#include "terminal/Words.h"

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
  return choice.key + ' ' + withoutWords(nameOf(choice), isFigure);
}

// Who stands in a row
std::string subjectOf(const Choice& choice) {
  return choice.row.empty() ? "" : withoutWords(withoutMarks(choice.row.front()), isFigure);
}

}  // namespace

// Nor do clocks and marks make another offer of it, but another price does.
std::string offerOf(const Choice& choice) {
  return choice.number + ' ' + withoutWords(withoutMarks(textOf(choice)), [](const std::string& word) {
           return isFigure(word) && word.find(':') != word.npos;
         });
}

void Standing::see(const std::vector<Choice>& choices, double now) {
  for (const Choice& choice : choices) {
    if (!choice.costs) continue;
    Offer& known = offers_[choice.key];
    if (std::string words = offerOf(choice); known.words != words) known = {std::move(words), now};
  }
  seen_.emplace_back(now, choices);
  while (seen_.size() > 1 && seen_[1].first <= now - secondThought) seen_.pop_front();
}

void Standing::note() {
  if (seen_.empty()) return;
  typedAt_ = seen_.back().first;
  const auto isOld = [&](const auto& page) { return page.first <= typedAt_ - glance; };
  const auto read = std::ranges::find_if(seen_.rbegin(), seen_.rend(), isOld);
  read_ = (read == seen_.rend() ? seen_.front() : *read).second;
  knew_ = seen_.front().second;
}

bool Standing::wasRead(const std::string& line, const Choice& meant) const {
  const Typed before = line.empty() ? Typed() : typed(meant.costs ? knew_ : read_, line);
  if (before.choice && meaningOf(*before.choice) != meaningOf(meant)) return false;
  // Those below have moved up since a row has gone.
  const auto stoodHere = std::ranges::find(knew_, meant.key, &Choice::key);
  if (!line.empty() && stoodHere != knew_.end() && subjectOf(*stoodHere) != subjectOf(meant)) return false;
  if (!meant.costs) return true;
  if (before.isUnclear) return false;
  const auto offer = offers_.find(meant.key);
  return offer != offers_.end() && offer->second.words == offerOf(meant) &&
         typedAt_ - offer->second.since >= secondThought;
}

}  // namespace club::terminal
