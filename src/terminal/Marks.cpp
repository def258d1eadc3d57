#include "terminal/Marks.h"

#include <algorithm>

#include "game/guide/PointingHand.h"
#include "terminal/Objects.h"

namespace club::terminal {
namespace {

// The mark belongs to the button that contains it, or else to the first one beside it.
void mark(Page& page, State state, const Node& sign, const Node& neighbours) {
  Entry* markedEntry = nullptr;
  Choice* marked = nullptr;
  bool isInside = false;
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) {
      const bool containsMark = choice.view->contains(&sign);
      if (containsMark || (!marked && neighbours.contains(&*choice.view)))
        markedEntry = entry, marked = &choice, isInside = containsMark;
    }
  if (!marked) return;
  const bool isRow = !markedEntry->cells.empty() && (marked->label.isEmpty() || !isInside);
  (isRow ? markedEntry->cells.front() : marked->label).states.insert(state);
  marked->isRecommended |= state == State::Suggested;
}

void markTutorialTarget(Page& page, const Node& target) {
  const auto isTarget = [&](const Choice& choice) { return target.contains(&*choice.view); };
  mark(page, State::NextStep, target, target);
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) choice.isTutorialTarget |= isTarget(choice);
  for (Choice& exit : page.exits)
    if (isTarget(exit)) exit.label.states.insert(State::NextStep), exit.isTutorialTarget = true;
}

// If the speaker waits for "continue", the hand only shows what the speech is about.
bool isExplaining(const Page& page) {
  return std::ranges::any_of(page.body, [](const Section& section) {
    return section.isSpeech && std::ranges::any_of(section.looseEntries,
                                                   [](const Entry& entry) { return !entry.choices.empty(); });
  });
}

}  // namespace

void addMarks(const Node& root, Page& page) {
  for (const auto& node : root.children()) {
    if (!node->isVisible()) continue;
    if (const std::optional<State> state = markOn(*node))
      mark(page, *state, *node, root);
    else if (const auto* hand = dynamic_cast<guide::PointingHand*>(&*node)) {
      if (const auto target = hand->target(); target && !isExplaining(page))
        markTutorialTarget(page, *target);
    }
    addMarks(*node, page);
  }
}

}  // namespace club::terminal
