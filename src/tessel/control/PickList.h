// A list in which the player selects a row by tapping its `btnClick`. The list calls `mark` to show whether a
// row is selected.
//
//   struct MedalRow : View {
//     Ui<VmButton> btnClick{this, "btnClick"};
//     Ui<Node> border{this, "border"};
//     void mark(bool chosen) { border->show(chosen); }
//   };
//   Ui<PickList<MedalRow>> medals{this, "medals"};
//
//   medals->onSelectionChange = [this](const Value& medal) { showInfo(medal); };  // `medal` may be absent
//   medals->idOf = [](const Value& medal) { return medal["pmid"]; };
//   medals->refresh(bag, Pick::First);
//   medals->refresh(bag, Pick::Same);  // after a medal was sold or improved, or after a visit to another screen
#pragma once

#include "tessel/ClickGate.h"
#include "tessel/control/ListView.h"

namespace club {

// The row that `refresh` selects. If no row was selected, `Same` selects the first one.
enum class Pick { None, First, Same };

template <std::derived_from<View> Row, class Data = Value>
class PickList : public ListView<Row, Data> {
  using List = ListView<Row, Data>;

 public:
  explicit PickList(const ListLayout& layout = {}) : List(layout) {}

  Callback<const Data&, size_t> onSelectionChange;
  std::function<bool(const Data&)> canSelect;
  std::function<Value(const Data&)> idOf;  // `Pick::Same` finds the selected entry by this id

  template <class Entries>
  void refresh(const Entries& entries, Pick pick = Pick::None, const Value& position = {}) {
    const Value oldId = idOf && hasSelection() ? idOf(selectedItem()) : Value();
    const size_t oldIndex = std::exchange(selectedIndex_, none);
    if (pick == Pick::Same)
      this->replace(entries);
    else
      List::refresh(entries, position);
    const size_t count = this->items().size();
    if (count == 0 || pick == Pick::None) return reportSelection();
    select(pick == Pick::Same ? indexAfterRefresh(oldId, oldIndex) : 0);
  }

  void select(size_t index) {
    const size_t oldIndex = std::exchange(selectedIndex_, index);
    for (const size_t each : {oldIndex, index})
      if (const auto row = this->getItem(each)) row->mark(each == index);
    reportSelection();
  }

  bool hasSelection() const { return selectedIndex_ < this->items().size(); }
  size_t selectedIndex() const { return selectedIndex_; }
  Data selectedItem() const { return hasSelection() ? this->items()[selectedIndex_] : Data(); }

 private:
  static constexpr size_t none = static_cast<size_t>(-1);
  size_t selectedIndex_ = none;

  size_t indexAfterRefresh(const Value& oldId, size_t oldIndex) const {
    const auto& items = this->items();
    for (size_t index = 0; !oldId.isAbsent() && index < items.size(); ++index)
      if (idOf(items[index]) == oldId) return index;
    return oldIndex < items.size() ? oldIndex : 0;
  }
  void reportSelection() { onSelectionChange(selectedItem(), selectedIndex_); }
  void resetItem(Node& node, size_t index) override {
    List::resetItem(node, index);
    Row& row = static_cast<Row&>(node);
    row.mark(index == selectedIndex_);
    row.btnClick->onClick([this, index] { touch(index); });
  }
  void touch(size_t index) {
    if (index == selectedIndex_ || (canSelect && !canSelect(this->items().at(index)))) return;
    select(index);
    // The second half of a double tap must not reach a button that acts on the selected row.
    clickGate().closeBriefly();
  }
};

}  // namespace club
