// Tabs: of several buttons, one is chosen.
//
//   Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"cards", "items"}};
//
//   tabs->bindMenuItem("cards", [this] { showCards(); });      // when the player chooses it
//   tabs->selectMenuItem("cards");                             // looks chosen; calls nothing
//
//   tabs->bindLoading("ranks", [this] { return askForRanks(); });  // chosen once that has answered true
//
// A function that answers true keeps its tab from being chosen. Tags may be numbers too.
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

  void addMenuItem(const Value& tag, std::shared_ptr<VmButton> button);  // takes the place of an earlier one
  void bindMenuItem(const Value& tag, Pressed chosen);
  void bindLoading(const Value& tag, std::function<Task<bool>()> load);  // he can try again if it fails
  void unbindMenuItem(const Value& tag);
  void clearMenu();
  void selectMenuItem(const Value& tag);

  const Value& currentMenuTag() const { return current_; }  // absent before the first choice
  size_t getMenuCount() const { return buttons_.size(); }
  std::shared_ptr<VmButton> button(const Value& tag) const;

  // One tab for each entry, tagged by its place from 0. None is chosen yet.
  //
  //   tabs->createMenuItems<SeasonTab>(
  //       seasons, [](SeasonTab& tab, const Value& season) { tab.label->set(season["name"]); },
  //       [this](const Value& season) { clickSeason(season); });
  template <std::derived_from<VmButton> Tab, class List, class Fill, class Chosen>
  void createMenuItems(const List& list, Fill fill, Chosen chosen) {
    clearMenu();
    refill<Tab>(*this, list, [&](Tab& tab, const auto& entry, size_t index) {
      callWith(fill, tab, entry, index);
      addMenuItem(index, tab.template held<Tab>());
      bindMenuItem(index, [chosen, entry, index]() mutable { return callWith(chosen, entry, index); });
    });
  }

 private:
  std::vector<std::pair<Value, std::shared_ptr<VmButton>>> buttons_;
  Value current_;

  void selectWhenClicked(const Value& tag, VmButton& tab);
};

}  // namespace club
