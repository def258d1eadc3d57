#include "terminal/MatchMenu.h"

#include <algorithm>

#include "match/coregame/MatchScene.h"
#include "terminal/ParsedLine.h"
#include "terminal/ReadTracker.h"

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
  std::erase_if(choices_, [](const Choice& choice) { return !choice.view->isShown(); });
}

const Choice* MatchMenu::findByName(const std::string& line) const {
  return parseLine(choices_, line).choice;
}

const Choice* MatchMenu::dueRequest(const std::vector<Choice>& choices) const {
  if (!request_) return nullptr;
  const auto found = std::ranges::find(choices, request_->key, &Choice::key);
  return found == choices.end() || (found->costs && offerText(*found) != offerText(*request_)) ? nullptr
                                                                                               : &*found;
}

}  // namespace club::terminal
