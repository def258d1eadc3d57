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

// Returns the price if the object is one or contains one, and the player can see it.
const PriceTag* shownPriceIn(const Node& node) {
  if (!node.isVisible()) return nullptr;
  if (const auto* price = dynamic_cast<const PriceTag*>(&node); price && !price->text().empty()) return price;
  for (const auto& child : node.children())
    if (const PriceTag* price = shownPriceIn(*child)) return price;
  return nullptr;
}

const PriceTag* priceOf(const View& button) {
  const auto* pricedButton = dynamic_cast<const PricedButton*>(&button);
  return pricedButton ? shownPriceIn(*pricedButton->price) : shownPriceIn(button);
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
  const auto* const payment = dynamic_cast<const Price*>(price);
  choice.cost = costOf(price);
  if (choice.cost == Cost::Money) choice.price = price->currency + ' ' + price->text();
  const bool isAnswer = nearest<GeneralBox>(&view),
             isFinal = dynamic_cast<const AttemptButton*>(&view) || hasRole(view, irreversibleRole),
             isCostly = isFinal || payment;
  choice.onlyContinues = isContinueButton(view) || (isOnlyAction && (isAnswer || !isCostly));
  choice.hasConsequences = !choice.onlyContinues && (isAnswer || isCostly);
  // A question prevents mistakes enough, and energy returns.
  choice.mustBeSelected = choice.hasConsequences && !isAnswer && (isFinal || choice.cost != Cost::Energy);
  choice.opensQuestion = payment && payment->hasQuestion;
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
