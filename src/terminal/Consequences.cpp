#include "terminal/Consequences.h"

#include <algorithm>

#include "game/pay/AttemptButton.h"
#include "game/pay/Price.h"
#include "host/Labels.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Touch.h"
#include "tessel/BackButton.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {
namespace {

bool isAction(const Choice& choice) { return !needsValue(*choice.view); }

const PriceTag* priceIn(const Node& node, bool isInsideButton) {
  for (const auto& child : node.children()) {
    if (!child->isVisible()) continue;
    const auto* price = dynamic_cast<const PriceTag*>(&*child);
    if (price && !price->text().empty()) return price;
    if (isInsideButton && (price = priceIn(*child, true))) return price;
  }
  return nullptr;
}

// A price outside the button also counts, except for a card, because touching a card only opens its page.
const PriceTag* priceOf(const View& button) {
  const PriceTag* price = priceIn(button, true);
  const Node* ancestor = containsCard(button) ? nullptr : button.parent();
  for (; ancestor && !price; ancestor = ancestor->parent()) price = priceIn(*ancestor, false);
  return price;
}

Choice::Cost costOf(const PriceTag* price) {
  if (!price) return Choice::Cost::Nothing;
  return price->currency == "sp"            ? Choice::Cost::Energy
         : price->currency == Price::ticket ? Choice::Cost::Ticket
                                            : Choice::Cost::Money;
}

bool isMainAction(const View& button) {
  const auto isMain = [](const Node& node) { return hasRole(node, mainActionRole); };
  return isMain(button) || hasVisibleChild(button, isMain);
}

void classify(Choice& choice, bool isOnlyAction) {
  if (!isAction(choice)) return;
  using Cost = Choice::Cost;
  View& view = *choice.view;
  const PriceTag* const price = priceOf(view);
  choice.cost = costOf(price);
  if (choice.cost == Cost::Money) choice.price = price->currency + ' ' + price->text();
  const bool isAnswer = nearest<GeneralBox>(&view),
             isFinal = dynamic_cast<const AttemptButton*>(&view) || hasRole(view, irreversibleRole),
             isCostly = isFinal || dynamic_cast<const Price*>(price);
  choice.onlyContinues = isContinueButton(view) || (isOnlyAction && (isAnswer || !isCostly));
  choice.hasConsequences = !choice.onlyContinues && (isAnswer || isCostly);
  // A question prevents mistakes enough, and energy returns.
  choice.mustBeSelected = choice.hasConsequences && !isAnswer && (isFinal || choice.cost != Cost::Energy);
  choice.isMainAction = isMainAction(view);
}

}  // namespace

bool isContinueButton(const View& button) {
  return dynamic_cast<const BackButton*>(&button) || hasRole(button, continueRole);
}

void classifyChoices(Page& page) {
  size_t actionCount = page.exits.size();
  for (const Entry* entry : entriesOf(page)) actionCount += std::ranges::count_if(entry->choices, isAction);
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) classify(choice, actionCount == 1);
  const auto continues = [](const Node& node) { return hasRole(node, continueRole); };
  for (Choice& exit : page.exits)
    exit.onlyContinues = continues(*exit.view) || hasVisibleChild(*exit.view, continues);
}

}  // namespace club::terminal
