#include "tessel/control/ButtonGroup.h"

#include <algorithm>

#include "tessel/ClickGate.h"

namespace club {

ButtonGroup::ButtonGroup(const Names& names) {
  for (const char* name : names) {
    const auto button = make<VmButton>();
    button->objectName = name;
    add(button);
    addMenuItem(name, button);
  }
}

void ButtonGroup::addMenuItem(const Value& tag, std::shared_ptr<VmButton> button) {
  unbindMenuItem(tag);
  std::erase_if(buttons_, [&](const auto& entry) { return entry.first == tag; });
  button->stayPressedAfterClick();
  selectOnClick(tag, *button);
  buttons_.emplace_back(tag, std::move(button));
}

void ButtonGroup::selectOnClick(const Value& tag, VmButton& tab) {
  tab.onClick(VmButton::changeState, [this, tag] { selectMenuItem(tag); });
}

std::shared_ptr<VmButton> ButtonGroup::button(const Value& tag) const {
  const auto found = std::ranges::find(buttons_, tag, [](const auto& entry) { return entry.first; });
  return found == buttons_.end() ? nullptr : found->second;
}

void ButtonGroup::bindMenuItem(const Value& tag, PointerHandler onTap) {
  const auto tab = button(tag);
  if (!tab) return;
  tab->onClick(std::move(onTap));
  selectOnClick(tag, *tab);
}

void ButtonGroup::bindMenuItems(const std::function<void(const Value& tag)>& onTap) {
  for (const auto& [tag, tab] : buttons_) bindMenuItem(tag, [onTap, each = tag] { onTap(each); });
}

void ButtonGroup::bindLoadTask(const Value& tag, std::function<Task<bool>()> load) {
  bindMenuItem(tag, [this, tag, load = std::move(load)] {
    run([this, tag, load]() -> Task<> {
      if (co_await load()) selectMenuItem(tag);
    });
    return true;  // the tab is selected later
  });
}

void ButtonGroup::unbindMenuItem(const Value& tag) {
  const auto tab = button(tag);
  if (!tab) return;
  tab->removeClickHandler();
  tab->removeClickHandler(VmButton::changeState);
}

void ButtonGroup::clearMenu() {
  for (const auto& [tag, tab] : buttons_) tab->destroy();
  buttons_.clear();
  currentTag_ = {};
}

void ButtonGroup::selectMenuItem(const Value& tag) {
  const auto tab = button(tag);
  if (!tab || currentTag_ == tag) return;
  if (const auto last = button(currentTag_)) {
    last->unselectBtn();
    last->acceptTouches(true);
  }
  currentTag_ = tag;
  // The second half of a double tap must not reach a button that belongs to the new tab.
  clickGate().closeBriefly();
  tab->selectBtn();
  tab->acceptTouches(false);
}

}  // namespace club
