#include "terminal/Objects.h"

#include <algorithm>

#include "game/card/CardFace.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "match/overlay/MatchDisplay.h"
#include "match/overlay/Swipes.h"
#include "terminal/Labels.h"
#include "terminal/PlainText.h"
#include "terminal/Texts.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/DialogFrame.h"

namespace club::terminal {
namespace {

auto countVisibleChildren(const Node& node, auto isWanted) {
  return std::ranges::count_if(node.children(),
                               [&](const auto& child) { return child->isVisible() && isWanted(*child); });
}

bool hasText(const Node& node) { return !cellOf(node).isEmpty() || hasVisibleChild(node, hasText); }

bool isOneOfSeveral(const Node& node) {
  return std::isdigit(static_cast<unsigned char>(node.name.back())) && !node.children().empty() &&
         !labelOf(node).empty();
}

}  // namespace

// The current tab ignores touches, but the page must show it.
bool isChosenTab(const View& view) {
  const auto* tabs = dynamic_cast<const ButtonGroup*>(view.parent());
  return tabs && tabs->button(tabs->currentMenuTag()).get() == &view;
}

View* asTouchableView(Node& node) {
  auto* view = dynamic_cast<View*>(&node);
  if (!view) return nullptr;
  if (const auto* dialog = dynamic_cast<DialogFrame*>(view); dialog && !dialog->touchClose) return nullptr;
  const auto canReceive = [&](View::MessageKind messageKind) {
    return (view->handledMessageMask & messageKind) && view->accepts(messageKind);
  };
  const bool isTouchable = isChosenTab(*view) || canReceive(View::Click) || canReceive(View::Down) ||
                           (dynamic_cast<Slider*>(view) && canReceive(View::Drag));
  const auto* button = dynamic_cast<const VmButton*>(view);
  return isTouchable && (!button || isChosenTab(*view) || button->hasAction()) ? view : nullptr;
}

bool isMatchDisplay(const Node& node) { return dynamic_cast<const match::MatchDisplay*>(&node) != nullptr; }

bool containsButtons(const Node& view) {
  return isMatchDisplay(view) ||
         hasVisibleChild(view, [](Node& child) { return asTouchableView(child) || containsButtons(child); });
}

// Lists name their rows "0", "1" and so on.
bool isRow(const Node& node) {
  if (node.name.empty()) return false;
  if (hasRole(node, rowRole)) return true;
  if (!isAllDigits(node.name)) return isOneOfSeveral(node);
  const auto rows = countVisibleChildren(node, [](const Node& child) { return isAllDigits(child.name); });
  return rows < 2 || hasVisibleChild(node, [](const Node& child) { return !cellOf(child).isEmpty(); });
}

bool containsCard(const Node& button) {
  return hasVisibleChild(button,
                         [](const Node& child) { return dynamic_cast<const PlayersCardItem*>(&child); });
}

bool isLineUpSlot(const Node& node) { return dynamic_cast<const team::PitchToken*>(&node) != nullptr; }

bool wrapsUnlabelledButton(const Node& node) {
  return countVisibleChildren(node, [](Node& child) {
           return asTouchableView(child) && labelOf(child).empty() && !hasText(child);
         }) == 1;
}

std::vector<std::shared_ptr<Node>> childrenInScreenOrder(const Node& node) {
  std::vector<std::shared_ptr<Node>> children = node.children();
  // Lists reuse their rows, so the children can be in any order.
  if (dynamic_cast<const ScrollList*>(&node))
    std::ranges::stable_sort(children, {},
                             [](const auto& row) { return std::pair(-row->position.y, row->position.x); });
  return children;
}

std::string valueText(const View& control) {
  if (const auto* field = dynamic_cast<const InputField*>(&control))
    return '"' + plainText(sanitizedUserText(field->displayedText())) + '"';
  if (const auto* toggle = dynamic_cast<const Toggle*>(&control)) return toggle->isOn() ? "on" : "off";
  const auto* slider = dynamic_cast<const Slider*>(&control);
  if (!slider) return "";
  const auto [from, to, step] = slider->range();
  return Value(slider->value()).text() + " (" + Value(from).text() + " to " + Value(to).text() + ')';
}

}  // namespace club::terminal
