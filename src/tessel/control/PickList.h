// A list of which one row at most is chosen: by a touch at its `btnClick`. `mark` shows whether it is.
//
//   struct MedalRow : View {
//     Ui<VmButton> btnClick{this, "btnClick"};
//     Ui<Node> border{this, "border"};
//     void mark(bool chosen) { border->show(chosen); }
//   };
//   Ui<PickList<MedalRow>> medals{this, "medals"};
//
//   medals->changed = [this](const Value& medal) { showInfo(medal); };  // absent once none is chosen
//   medals->refresh(bag, Pick::First);
//   medals->refresh(bag, Pick::Same);  // after one was sold or improved
#pragma once

#include "tessel/ClickGate.h"
#include "tessel/control/ListView.h"

namespace club {

// What a new list begins with. `Same` stays where the list is and keeps the choice, wherever that stands now,
// if `idOf` tells what it is. Else it chooses what now stands in its place, or the first row if nothing does.
enum class Pick { None, First, Same };

template <std::derived_from<View> Row, class Data = Value>
class PickList : public ListView<Row, Data> {
  using List = ListView<Row, Data>;

 public:
  explicit PickList(const Cells& cells = {}) : List(cells) {}

  Callback<const Data&, size_t> changed;
  std::function<bool(const Data&)> allows;  // before a touch chooses: it may refuse, and say why
  std::function<Value(const Data&)> idOf;

  template <class Entries>
  void refresh(const Entries& entries, Pick pick = Pick::None, const Value& position = {}) {
    const Value last = idOf && hasChoice() ? idOf(chosen()) : Value();
    const size_t before = std::exchange(place_, none);
    if (pick == Pick::Same)
      this->replace(entries);
    else
      List::refresh(entries, position);
    const size_t count = this->items().size();
    if (count == 0 || pick == Pick::None || (pick == Pick::Same && before == none)) return tell();
    choose(pick == Pick::Same ? placeAfter(last, before) : 0);
  }

  void choose(size_t place) {
    const size_t before = std::exchange(place_, place);
    for (const size_t each : {before, place})
      if (const auto row = this->getItem(each)) row->mark(each == place);
    tell();
  }

  bool hasChoice() const { return place_ < this->items().size(); }
  size_t place() const { return place_; }
  Data chosen() const { return hasChoice() ? this->items()[place_] : Data(); }

 private:
  static constexpr size_t none = static_cast<size_t>(-1);
  size_t place_ = none;

  size_t placeAfter(const Value& last, size_t before) const {
    const auto& all = this->items();
    for (size_t place = 0; !last.absent() && place < all.size(); ++place)
      if (idOf(all[place]) == last) return place;
    return before < all.size() ? before : 0;
  }
  void tell() { changed(chosen(), place_); }
  void resetItem(Node& node, size_t place) override {
    List::resetItem(node, place);
    Row& row = static_cast<Row&>(node);
    row.mark(place == place_);
    row.btnClick->onClick([this, place] { touch(place); });
  }
  void touch(size_t place) {
    if (place == place_ || (allows && !allows(this->items().at(place)))) return;
    choose(place);
    clickGate().pause();  // the buttons beside the list are about another one now
  }
};

}  // namespace club
