#include "terminal/Standing.h"

#include <algorithm>
#include <utility>

#include "libs/Text.h"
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

// Nor do clocks and marks make another offer of it, but another price does.
std::string offerOf(const Choice& choice) {
  return choice.number + ' ' + choice.key + ' ' + withoutWords(textOf(choice), [](const std::string& word) {
           return word == "(!)" || (isFigure(word) && word.find(':') != word.npos);
         });
}

}  // namespace

void Standing::see(const std::vector<Choice>& choices, double now) {
  for (const auto before = std::exchange(since_, {}); const Choice& choice : choices) {
    if (!choice.costs) continue;
    const auto known = before.find(offerOf(choice));
    since_[offerOf(choice)] = known == before.end() ? now : known->second;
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
  const Choice* const before = typed(meant.costs ? knew_ : read_, line).choice;
  const bool isSame = before && meaningOf(*before) == meaningOf(meant);
  if (!meant.costs) return !before || isSame;
  const auto since = since_.find(offerOf(meant));
  return since != since_.end() && typedAt_ - since->second >= secondThought && (line.empty() || isSame);
}

}  // namespace club::terminal
