#include "terminal/MatchMenu.h"

#include <algorithm>
#include <iterator>

#include "match/coregame/MatchScene.h"
#include "terminal/Typed.h"

namespace club::terminal {

void MatchMenu::see(const std::vector<Choice>& choices) {
  if (!match::MatchScene::current()) {
    choices_.clear();
    return forget();
  }
  std::vector<Choice> now;
  std::ranges::copy_if(choices, std::back_inserter(now), [](const Choice& choice) {
    return choice.view->parent() && choice.view->parent()->name == "noteMenu";
  });
  if (!now.empty()) choices_ = std::move(now);
}

// Skipping the match and giving up are for good, so they are asked for when they are there.
bool MatchMenu::takes(const std::string& line) {
  const Choice* const choice = typed(choices_, line).choice;
  if (!choice || choice->costs) return false;
  wish_ = choice->key;
  return true;
}

const Choice* MatchMenu::due(const std::vector<Choice>& choices) const {
  const auto found = std::ranges::find(choices, wish_, &Choice::key);
  return wish_.empty() || found == choices.end() ? nullptr : &*found;
}

}  // namespace club::terminal
