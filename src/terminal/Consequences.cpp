#include "terminal/Consequences.h"

#include <algorithm>
#include <cctype>

#include "host/Words.h"
#include "libs/Text.h"
#include "terminal/Objects.h"
#include "terminal/Touch.h"
#include "terminal/Words.h"
#include "tessel/BackButton.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {
namespace {

// Nobody is the poorer for what he writes, turns or moves.
bool isAWay(const Choice& choice) {
  const View& view = *choice.view;
  return !takesValue(view) && !isMarker(view) && !dynamic_cast<const ScrollList*>(&view);
}

// "price x5 silver medals", "for 50 diamonds". Prizes are "Diamonds x50".
bool tellsPrice(const std::string& text) {
  const auto isDigit = [](unsigned char c) { return std::isdigit(c) != 0; };
  return text.find("price ") != text.npos ||
         (text.find("diamonds") != text.npos && std::ranges::any_of(text, isDigit));
}

bool tellsPrice(const Entry& entry) {
  return tellsPrice(join(entry.columns, " ")) ||
         std::ranges::any_of(entry.choices, [](const Choice& each) { return tellsPrice(each.label); });
}

void add(Choice& choice, bool isPriced, bool isOnlyWay) {
  if (!isAWay(choice)) return;
  View& view = *choice.view;
  const bool answers = nearest<GeneralBox>(&view), takes = isPriced || hasRole(view, forGood);
  choice.leadsOn =
      dynamic_cast<const BackButton*>(&view) || hasRole(view, leadsOn) || (isOnlyWay && (answers || !takes));
  choice.costs = !choice.leadsOn && (answers || takes);
}

// A text that stands by itself speaks for the buttons around it. Rows have their own.
void addTo(Part& part, bool isOnlyWay) {
  const bool isPriced = std::ranges::any_of(
      part.loose, [](const Entry& entry) { return entry.choices.empty() && tellsPrice(entry); });
  for (Entry& entry : part.loose)
    for (Choice& choice : entry.choices) add(choice, isPriced || tellsPrice(entry), isOnlyWay);
  for (Entry& row : part.rows)
    for (Choice& choice : row.choices) add(choice, tellsPrice(row), isOnlyWay);
}

}  // namespace

void addConsequences(Page& page) {
  size_t ways = page.waysOut.size();
  for (const Entry* entry : entriesOf(page)) ways += std::ranges::count_if(entry->choices, isAWay);
  for (auto* parts : {&page.tabs, &page.body, &page.bars})
    for (Part& part : *parts) addTo(part, ways == 1);
  for (Choice& way : page.waysOut) way.leadsOn = hasRole(*way.view, leadsOn);
  page.onlyTells = page.dialog && ways == page.waysOut.size();
}

}  // namespace club::terminal
