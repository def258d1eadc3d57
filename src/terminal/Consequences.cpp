#include "terminal/Consequences.h"

#include <algorithm>

#include "game/pay/Price.h"
#include "host/Labels.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Touch.h"
#include "tessel/BackButton.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {
namespace {

bool isAction(const Choice& choice) {
  const View& view = *choice.view;
  return !needsValue(view) && !isDraggableMarker(view) && !dynamic_cast<const ScrollList*>(&view);
}

bool isPrice(const Node& node) {
  const auto* price = dynamic_cast<const Price*>(&node);
  return price && !price->text().empty();
}

bool holdsPrice(const Node& node) {
  return hasVisibleChild(node, [](const Node& child) { return isPrice(child) || holdsPrice(child); });
}

bool isMainAction(const View& button) {
  const auto isMain = [](const Node& node) { return hasRole(node, mainActionRole); };
  return isMain(button) || hasVisibleChild(button, isMain);
}

void add(Choice& choice, bool isOnlyWay) {
  if (!isAction(choice)) return;
  View& view = *choice.view;
  const bool answers = nearest<GeneralBox>(&view), takes = hasPrice(view) || hasRole(view, irreversibleRole);
  choice.onlyContinues = dynamic_cast<const BackButton*>(&view) || hasRole(view, continueRole) ||
                         (isOnlyWay && (answers || !takes));
  choice.costs = !choice.onlyContinues && (answers || takes);
  choice.isMainAction = isMainAction(view);
}

}  // namespace

// The price can be beside the button, because several buttons can share it.
bool hasPrice(const View& button) {
  const Node* around = containsCard(button) ? nullptr : button.parent();
  while (around && !hasVisibleChild(*around, isPrice)) around = around->parent();
  return around || holdsPrice(button);
}

void markConsequences(Page& page) {
  size_t ways = page.exits.size();
  for (const Entry* entry : entriesOf(page)) ways += std::ranges::count_if(entry->choices, isAction);
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) add(choice, ways == 1);
  for (Choice& way : page.exits) way.onlyContinues = hasRole(*way.view, continueRole);
}

}  // namespace club::terminal
