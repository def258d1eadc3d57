#include "terminal/Consequences.h"

#include <algorithm>
#include <vector>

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

Choice::Cost costOf(const PriceTag& price) {
  return price.currency == "sp"            ? Choice::Cost::Energy
         : price.currency == Price::ticket ? Choice::Cost::Ticket
                                           : Choice::Cost::Money;
}

void addVisiblePrices(const Node& node, std::vector<const PriceTag*>& prices) {
  if (!node.isVisible()) return;
  if (const auto* price = dynamic_cast<const PriceTag*>(&node); price && !price->text().empty())
    return prices.push_back(price);
  for (const auto& child : node.children()) addVisiblePrices(*child, prices);
}

// A match can cost energy and tickets. The player must confirm only the tickets, so they are the higher price.
const PriceTag* highestPriceOf(const View& button) {
  const auto* pricedButton = dynamic_cast<const PricedButton*>(&button);
  std::vector<const PriceTag*> prices;
  addVisiblePrices(pricedButton ? static_cast<const Node&>(*pricedButton->price) : button, prices);
  const auto highest =
      std::ranges::max_element(prices, {}, [](const PriceTag* each) { return costOf(*each); });
  return highest == prices.end() ? nullptr : *highest;
}

// A text or picture on the button can have the role, too.
bool hasRoleOrMark(const View& button, std::string_view role) {
  // A button inside another one, as in a row, has an action of its own.
  const auto isMark = [&](const Node& node) {
    return hasRole(node, role) && !dynamic_cast<const VmButton*>(&node);
  };
  return hasRole(button, role) || hasVisibleChild(button, isMark);
}

void classify(Choice& choice, bool isOnlyAction) {
  if (!isAction(choice)) return;
  using Cost = Choice::Cost;
  View& view = *choice.view;
  const PriceTag* const price = highestPriceOf(view);
  const auto* const payment = dynamic_cast<const Price*>(price);
  choice.cost = price ? costOf(*price) : Cost::Nothing;
  if (choice.cost == Cost::Money) choice.price = price->currency + ' ' + price->text();
  const bool isAnswer = nearest<GeneralBox>(&view), isFinal = isIrreversible(view),
             isCostly = isFinal || payment;
  choice.onlyContinues = isContinueButton(view) || (isOnlyAction && (isAnswer || !isCostly));
  choice.hasConsequences = !choice.onlyContinues && (isAnswer || isCostly);
  // An answer needs no selection, because the question already prevents mistakes. Energy refills, and a locked button
  // only says why it's locked.
  const bool isHarmless = choice.cost == Cost::Energy || choice.isLocked();
  choice.mustBeSelected = choice.hasConsequences && !isAnswer && (isFinal || !isHarmless);
  choice.opensQuestion = payment && payment->hasQuestion;
  choice.isMainAction = hasRoleOrMark(view, mainActionRole);
}

}  // namespace

bool isContinueButton(const View& button) {
  return dynamic_cast<const BackButton*>(&button) || hasRole(button, continueRole);
}

bool isIrreversible(const View& button) {
  return dynamic_cast<const AttemptButton*>(&button) || hasRoleOrMark(button, irreversibleRole);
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
