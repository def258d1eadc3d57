// A group of tabs. At most one tab is selected.
//
//   Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"cards", "items"}};
//
//   tabs->bindMenuItem("cards", [this] { showCards(); });  // called when the player taps the tab
//   tabs->selectMenuItem("cards");                         // selects the tab without calling the function
//   tabs->bindMenuItems([this](const Value& tag) { show(tag); });  // the same function for all tabs
//
//   tabs->bindLoadTask("ranks", [this] { return loadRanks(); });  // selects the tab if the task returns true
#pragma once

#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "tessel/VmButton.h"
#include "tessel/control/refill.h"

namespace club {

class ButtonGroup : public View {
 public:
  using Names = std::vector<const char*>;
  ButtonGroup() = default;
  explicit ButtonGroup(const Names& names);

  void addMenuItem(const Value& tag, std::shared_ptr<VmButton> button);
  // If `onTap` returns true, the tab isn't selected.
  void bindMenuItem(const Value& tag, PointerHandler onTap);
  void bindMenuItems(const std::function<void(const Value& tag)>& onTap);
  void bindLoadTask(const Value& tag, std::function<Task<bool>()> load);
  void unbindMenuItem(const Value& tag);
  void clearMenu();
  void selectMenuItem(const Value& tag);

  const Value& currentMenuTag() const { return currentTag_; }
  size_t getMenuCount() const { return buttons_.size(); }
  std::shared_ptr<VmButton> button(const Value& tag) const;

  // Creates a tab for each entry of a list:
  //
  //   tabs->createMenuItems<SeasonTab>(
  //       seasons, [](SeasonTab& tab, const Value& season) { tab.label->set(season["name"]); },
  //       [this](const Value& season) { clickSeason(season); });
  template <std::derived_from<VmButton> Tab, class List, class Fill, class OnTap>
  void createMenuItems(const List& list, Fill fill, OnTap onTap) {
    clearMenu();
    refill<Tab>(*this, list, [&](Tab& tab, const auto& entry, size_t index) {
      callWithAcceptedArguments(fill, tab, entry, index);
      addMenuItem(index, tab.template sharedThis<Tab>());
      bindMenuItem(
          index, [onTap, entry, index]() mutable { return callWithAcceptedArguments(onTap, entry, index); });
    });
  }

 private:
  std::vector<std::pair<Value, std::shared_ptr<VmButton>>> buttons_;
  Value currentTag_;

  void selectOnClick(const Value& tag, VmButton& tab);
};

}  // namespace club
