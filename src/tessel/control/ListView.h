// A scrolling list with one row for each entry of its data.
//
//   Ui<ListView<RankRow>> ranks{this, "ranks", ListLayout{.cell = {600, 80}}};
//
//   ranks->refresh(rankList, position);  // `position` was saved from ranks->getScrollNormalizedPos()
//
// To fill a row, the list calls the row's `initView(entry)`, if it has one, and then `fill`:
//
//   ranks->fill = [this](RankRow& row, const Value& rank) {
//     row.btnShow->onClick([this, rank] { clickShow(rank); });
//   };
#pragma once

#include <algorithm>

#include "core/Callback.h"
#include "host/Modules.h"
#include "libs/Debug.h"
#include "libs/Value.h"
#include "tessel/control/ScrollList.h"

namespace club {

template <class Data>
class DataList : public ScrollList {
 public:
  using ScrollList::ScrollList;

  void refresh(std::vector<Data> data, const Value& position = {}) {
    itemDatas = std::move(data);
    refillAll();
    scrollToPosImmediate(position.isNumber() ? position.num() : !layout().isHorizontal);
  }
  void refresh(const Value& list, const Value& position = {})
    requires std::same_as<Data, Value>
  {
    refresh(list.elements(), position);
  }
  // `refillAll` and `replace` keep the scroll position.
  void refillAll() { rebuild(itemDatas.size()); }
  void replace(std::vector<Data> data) {
    itemDatas = std::move(data);
    refillAll();
  }
  void replace(const Value& list)
    requires std::same_as<Data, Value>
  {
    replace(list.elements());
  }

  const std::vector<Data>& items() const { return itemDatas; }
  void addItem(Data data) { addItem(std::move(data), itemDatas.size()); }
  void addItem(Data data, size_t index) {
    if (!requireBelow(itemDatas.size() + 1, index)) return;
    itemDatas.insert(itemDatas.begin() + static_cast<std::ptrdiff_t>(index), std::move(data));
    refillAll();
  }
  void addItems(const std::vector<Data>& newItems) {
    itemDatas.insert(itemDatas.end(), newItems.begin(), newItems.end());
    extendTo(itemDatas.size());
  }
  void removeItem(size_t index) {
    if (requireBelow(itemDatas.size(), index)) removeItems(index, 1);
  }
  void removeItems(size_t index, size_t count) {
    if (!requireBelow(itemDatas.size() + 1, index)) return;
    const auto first = itemDatas.begin() + static_cast<std::ptrdiff_t>(index);
    itemDatas.erase(first, first + static_cast<std::ptrdiff_t>(std::min(count, itemDatas.size() - index)));
    refillAll();
  }
  void removeAll() { removeItems(0, itemDatas.size()); }

 protected:
  std::vector<Data> itemDatas;

 private:
  static bool requireBelow(size_t end, size_t index) {
    if (index >= end) echoError("Invalid index: " + std::to_string(index));
    return index < end;
  }
};

template <std::derived_from<View> Row, class Data = Value>
class ListView : public DataList<Data> {
 public:
  explicit ListView(const ListLayout& layout = {}) : DataList<Data>(layout) {}
  Callback<Row&, const Data&, size_t> fill;

  std::shared_ptr<Row> getItem(size_t index) const {
    return std::static_pointer_cast<Row>(this->visibleNodeOf(index));
  }

 protected:
  void resetItem(Node& row, size_t index) override {
    const Data data = this->itemDatas[index];
    if constexpr (requires(Row& shown) { shown.initView(data); }) static_cast<Row&>(row).initView(data);
    fill(static_cast<Row&>(row), data, index);
  }

 private:
  std::shared_ptr<Node> createItem(size_t) override { return makeViewPart<Row>(); }
};

// A list with several kinds of rows, such as a chat. `defineRowKind` sets each kind's height and contents:
//
//   MixedListView<>& list = *messages;
//   list.kind = [](const Value& message) { return message["own"].isTruthy() ? 1 : 0; };
//   list.defineRowKind<OtherLine>(0, 80, [](OtherLine& row, const Value& message) { ... });
//   list.defineRowKind<OwnLine>(1, 60, [](OwnLine& row, const Value& message) { ... });
template <class Data = Value>
class MixedListView : public DataList<Data> {
 public:
  explicit MixedListView(const ListLayout& layout = {}) : DataList<Data>(layout) {}
  std::function<int(const Data&)> kind;
  std::function<double(const Data&)> length;

  template <std::derived_from<View> Row, class Fill>
  void defineRowKind(size_t rowKind, double rowLength, Fill fill) {
    if (rowKinds_.size() <= rowKind) rowKinds_.resize(rowKind + 1);
    rowKinds_[rowKind] = {rowLength, [] { return makeViewPart<Row>(); },
                          [fill = std::move(fill)](Node& row, const Data& data, size_t index) {
                            callWithAcceptedArguments(fill, static_cast<Row&>(row), data, index);
                          }};
  }

 private:
  struct Kind {
    double length = 0;
    std::function<std::shared_ptr<Node>()> make;
    std::function<void(Node&, const Data&, size_t)> fill;
  };
  std::vector<Kind> rowKinds_;

  const Kind& rowKindOf(size_t index) const { return rowKinds_.at(static_cast<size_t>(kindOf(index))); }
  int kindOf(size_t index) const override { return kind ? kind(this->itemDatas[index]) : 0; }
  double lengthOf(size_t index) const override {
    return length ? length(this->itemDatas[index]) : rowKindOf(index).length;
  }
  std::shared_ptr<Node> createItem(size_t index) override { return rowKindOf(index).make(); }
  void resetItem(Node& row, size_t index) override {
    rowKindOf(index).fill(row, Data(this->itemDatas[index]), index);
  }
};

}  // namespace club
