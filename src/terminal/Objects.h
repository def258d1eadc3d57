// Determines how an object appears on the page: as a button, a row, a marker or something else.
#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "host/View.h"
#include "terminal/Cell.h"

namespace club::terminal {

bool hasVisibleChild(const Node& node, auto isWanted) {
  return std::ranges::any_of(node.children(),
                             [&](const auto& child) { return child->isVisible() && isWanted(*child); });
}

std::optional<State> markOn(const Node& node);  // `Waiting` for a red dot
bool isOmittedFromPage(const Node& node);
View* asTouchableView(Node& node);
bool isMatchDisplay(const Node& node);
bool containsButtons(const Node& view);
bool containsCard(const Node& button);
bool isLineUpSlot(const Node& node);

std::vector<std::shared_ptr<Node>> childrenInScreenOrder(const Node& node);

bool isChosenTab(const View& view);
std::string valueText(const View& control);  // such as "on" for a switch; "" for anything but a control

}  // namespace club::terminal
