#include "terminal/Objects.h"

#include <algorithm>

#include "game/card/CardFace.h"
#include "game/redDot/RedDot.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "libs/Text.h"
#include "match/overlay/MatchDisplay.h"
#include "terminal/Labels.h"
#include "terminal/PlainText.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/RankMark.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/DialogFrame.h"

namespace club::terminal {
namespace {

struct MarkKind {
  std::string_view name;
  State state;
};
constexpr MarkKind markKinds[] = {
    {"redpoint", State::Waiting}, {"redtip", State::Waiting}, {"guidearrow", State::Suggested}};

}  // namespace

std::optional<State> markOn(const Node& node) {
  const std::string name = toLowerCase(node.objectName);
  for (const auto& [mark, state] : markKinds)
    if (name.ends_with(mark)) return state;
  return dynamic_cast<const RedDot*>(&node) ? std::optional(State::Waiting) : std::nullopt;
}

bool isOmittedFromPage(const Node& node) {
  return hasHiddenLabel(node) || markOn(node) || dynamic_cast<const RankMark*>(node.parent());
}

// The current tab ignores touches, but the page must show it.
bool isChosenTab(const View& view) {
  const auto* tabs = dynamic_cast<const ButtonGroup*>(view.parent());
  return tabs && tabs->button(tabs->currentMenuTag()).get() == &view;
}

View* asTouchableView(Node& node) {
  auto* view = dynamic_cast<View*>(&node);
  if (!view) return nullptr;
  if (const auto* dialog = dynamic_cast<DialogFrame*>(view); dialog && !dialog->closesOnOutsideTouch)
    return nullptr;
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

bool containsCard(const Node& button) {
  return hasVisibleChild(button,
                         [](const Node& child) { return dynamic_cast<const PlayersCardItem*>(&child); });
}

bool isLineUpSlot(const Node& node) { return dynamic_cast<const team::PitchToken*>(&node) != nullptr; }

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
