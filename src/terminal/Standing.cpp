#include "terminal/Standing.h"

#include <utility>

#include "libs/Text.h"
#include "terminal/Words.h"

namespace club::terminal {
namespace {

constexpr int glance = 8, secondThought = 32;  // pages

// Clocks and odds may run in it without making it another thing. Another price does.
std::string saidBy(const Choice& choice) {
  std::vector<std::string> words = split(textOf(choice), " ");
  std::erase_if(words, [&](const std::string& word) {
    return isFigure(word) && (!choice.costs || word.find(':') != word.npos);
  });
  return choice.number + ' ' + choice.key + ' ' + join(words, " ");
}

}  // namespace

void Standing::see(const std::vector<Choice>& choices) {
  ++now_;
  for (const auto before = std::exchange(since_, {}); const Choice& choice : choices) {
    const std::string said = saidBy(choice);
    const auto known = before.find(said);
    since_[said] = known == before.end() ? now_ : known->second;
  }
}

bool Standing::wasRead(const Choice& choice) const {
  const auto since = since_.find(saidBy(choice));
  return since != since_.end() && typedAt_ - since->second >= (choice.costs ? secondThought : glance);
}

}  // namespace club::terminal
