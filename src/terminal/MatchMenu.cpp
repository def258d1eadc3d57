#include "terminal/MatchMenu.h"

#include <algorithm>

#include "match/coregame/MatchScene.h"
#include "terminal/Standing.h"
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

const Choice* MatchMenu::named(const std::string& line) const { return typed(choices_, line).choice; }

const Choice* MatchMenu::due(const std::vector<Choice>& choices) const {
  if (!wish_) return nullptr;
  const auto found = std::ranges::find(choices, wish_->key, &Choice::key);
  return found == choices.end() || (found->costs && offerOf(*found) != offerOf(*wish_)) ? nullptr : &*found;
}

}  // namespace club::terminal
