#include "terminal/MatchMenu.h"

#include <algorithm>

#include "match/coregame/MatchScene.h"
#include "terminal/Typed.h"

namespace club::terminal {

void MatchMenu::see(const std::vector<Choice>& choices) {
  if (!match::MatchScene::current()) {
    choices_.clear();
    return forget();
  }
  for (const Choice& choice : choices) {
    if (!choice.view->parent() || choice.view->parent()->name != "noteMenu") continue;
    std::erase_if(choices_, [&](const Choice& before) { return before.key == choice.key; });
    choices_.push_back(choice);
  }
  // The menu itself comes back, but not what it doesn't offer any more.
  std::erase_if(choices_, [](const Choice& choice) { return !choice.view->shown(); });
}

// Skipping the match and giving up are for good, so they are asked for when they are there.
std::string MatchMenu::answerTo(const std::string& line, const std::vector<Choice>& choices) {
  const Choice* const choice = typed(choices_, line).choice;
  if (!choice || std::ranges::count(choices, choice->key, &Choice::key) > 0) return "";
  if (choice->costs) return "Not just now. Type it again once it's there.";
  wish_ = choice->key;
  return "That comes as soon as the match lets you.";
}

const Choice* MatchMenu::due(const std::vector<Choice>& choices) const {
  const auto found = std::ranges::find(choices, wish_, &Choice::key);
  return wish_.empty() || found == choices.end() ? nullptr : &*found;
}

}  // namespace club::terminal
