#include "tessel/control/ScrollList.h"

#include <algorithm>

#include "tessel/SceneStack.h"

namespace club {
namespace {
constexpr double rollTime = 0.3;  // in seconds
constexpr double tolerance = 0.001;
const std::string linePrefabs = "Assets/MorvaneRes/Game/UI/Common/Template/Line/";
}  // namespace

ScrollList::ScrollList(const ListLayout& layout) : layout_(layout) { size = layout.view; }

// ---- Measuring ----
// A line is a row of cells, or a column if the list is horizontal.

size_t ScrollList::getMaxPerLine() const {
  if (!lineOffsets_.empty()) return 1;
  const double room = across(size) + across(layout_.space),
               each = across(layout_.cell) + across(layout_.space);
  return std::max<size_t>(1, each > 0 ? static_cast<size_t>(room / each) : 1);
}

size_t ScrollList::lineCount() const { return (count_ + getMaxPerLine() - 1) / getMaxPerLine(); }

double ScrollList::offsetOfLine(size_t line) const {
  return lineOffsets_.empty() ? static_cast<double>(line) * (along(layout_.cell) + along(layout_.space))
                              : lineOffsets_[line];
}

size_t ScrollList::lineAt(double offset) const {
  const size_t last = std::max<size_t>(lineCount(), 1) - 1;
  if (lineOffsets_.empty())
    return std::min(last, static_cast<size_t>(offset / (along(layout_.cell) + along(layout_.space))));
  const auto next = std::ranges::upper_bound(lineOffsets_, offset);
  return std::min(last, static_cast<size_t>(std::max<std::ptrdiff_t>(next - lineOffsets_.begin(), 1) - 1));
}

double ScrollList::maxOffset() const {
  const double length = count_ ? offsetOfLine(lineCount()) - along(layout_.space) : 0;
  return std::max(0.0, length - along(size));
}

size_t ScrollList::getStartVisibleItemIndex() const {
  return lineAt(scrollOffset_ + tolerance) * getMaxPerLine();
}

size_t ScrollList::getEndVisibleItemIndex() const {
  const double end = std::max(0.0, scrollOffset_ + along(size) - tolerance);
  return std::min(count_, (lineAt(end) + 1) * getMaxPerLine()) - (count_ ? 1 : 0);
}

// ---- Scrolling ----

void ScrollList::scrollTo(double offset) {
  scrollOffset_ = std::clamp(offset, 0.0, maxOffset());
  updateVisibleItems();
  if (onScrollPositionChanged) onScrollPositionChanged(getScrollNormalizedPos());
  const size_t first = getStartVisibleItemIndex();
  if (std::exchange(firstVisibleItem_, first) != first && onItemIndexChanged) onItemIndexChanged(first);
}

void ScrollList::animateTo(double offset) {
  const double from = scrollOffset_, distance = std::clamp(offset, 0.0, maxOffset()) - from;
  if (scrollAnimation_) scrollAnimation_->kill();
  scrollAnimation_ = tween(*this, rollTime).onProgress([this, from, distance](double progress) {
    scrollTo(from + distance * progress);
  });
}

void ScrollList::jumpTo(double offset) {
  if (scrollAnimation_) scrollAnimation_->kill();
  scrollTo(offset);
}

double ScrollList::offsetOfItem(size_t item) const {
  return offsetOfLine(std::min(item, count_) / getMaxPerLine());
}

void ScrollList::scrollToCell(size_t item) { animateTo(offsetOfItem(item)); }
void ScrollList::scrollToCellImmediate(size_t item) { jumpTo(offsetOfItem(item)); }

void ScrollList::scrollToPreviousGroup() { animateTo(scrollOffset_ - along(size)); }
void ScrollList::scrollToNextGroup() { animateTo(scrollOffset_ + along(size)); }

void ScrollList::scrollToPosImmediate(double position) {
  jumpTo((layout_.isHorizontal ? position : 1 - position) * maxOffset());
}

double ScrollList::getScrollNormalizedPos() const {
  const double part = maxOffset() > 0 ? scrollOffset_ / maxOffset() : 0;
  return layout_.isHorizontal ? part : 1 - part;
}

void ScrollList::onDrag(const PointerEvent& event) {
  jumpTo(scrollOffset_ + (layout_.isHorizontal ? -event.movement.x : event.movement.y));
}

void ScrollList::onEndDrag(const PointerEvent&) {
  if (!layout_.snapsToCells || count_ == 0) return;
  const size_t line = lineAt(scrollOffset_ + tolerance);
  const double start = offsetOfLine(line), next = offsetOfLine(line + 1);
  animateTo(scrollOffset_ - start < next - scrollOffset_ ? start : next);
}

// ---- Objects ----

void ScrollList::reset(const ListLayout& layout) {
  layout_ = layout;
  size = layout.view;
  if (hasReceivedData_) rebuild(count_);
}

void ScrollList::measure(size_t count) {
  count_ = count;
  lineOffsets_.clear();
  if (count > 0 && lengthOf(0) > 0) {
    lineOffsets_.push_back(0);
    for (size_t i = 0; i < count; ++i)
      lineOffsets_.push_back(lineOffsets_.back() + lengthOf(i) + along(layout_.space));
  }
}

void ScrollList::extendTo(size_t count) {
  measure(count);
  updateVisibleItems();
}

void ScrollList::rebuild(size_t count) {
  hasReceivedData_ = true;
  measure(count);
  std::ranges::move(visibleItems_, std::back_inserter(unusedItems_));
  visibleItems_.clear();
  scrollOffset_ = std::clamp(scrollOffset_, 0.0, maxOffset());
  updateVisibleItems();
}

void ScrollList::updateVisibleItems() {
  const size_t first = count_ ? getStartVisibleItemIndex() : 0,
               end = count_ ? getEndVisibleItemIndex() + 1 : 0;
  const auto isOutside = [&](const ItemNode& shown) { return shown.item < first || shown.item >= end; };
  std::ranges::copy_if(visibleItems_, std::back_inserter(unusedItems_), isOutside);
  std::erase_if(visibleItems_, isOutside);
  for (size_t item = first; item < end; ++item) {
    const size_t index = item - first;
    if (index == visibleItems_.size() || visibleItems_[index].item != item)
      visibleItems_.insert(visibleItems_.begin() + static_cast<std::ptrdiff_t>(index), acquireItemNode(item));
    place(visibleItems_[index]);
  }
  for (const ItemNode& spare : unusedItems_) spare.node->hide();
  const size_t perLine = getMaxPerLine();
  placeSeparators(first / perLine, (end + perLine - 1) / perLine);
}

ScrollList::ItemNode ScrollList::acquireItemNode(size_t item) {
  ItemNode shown{nullptr, item, kindOf(item)};
  const auto unusedItem = std::ranges::find(unusedItems_, shown.kind, &ItemNode::kind);
  if (unusedItem == unusedItems_.end()) {
    shown.node = createItem(item);
    add(shown.node);
  } else {
    shown.node = unusedItem->node;
    unusedItems_.erase(unusedItem);
    shown.node->show();
  }
  shown.node->objectName = std::to_string(item);
  resetItem(*shown.node, item);
  return shown;
}

void ScrollList::place(const ItemNode& shown) const {
  const size_t perLine = getMaxPerLine(), line = shown.item / perLine;
  const double mainOffset = offsetOfLine(line) - scrollOffset_;
  const double crossOffset =
      static_cast<double>(shown.item % perLine) * (across(layout_.cell) + across(layout_.space));
  shown.node->position =
      layout_.isHorizontal ? Vec2{mainOffset, -crossOffset} : Vec2{crossOffset, -mainOffset};
}

void ScrollList::placeSeparators(size_t firstLine, size_t endLine) {
  const size_t neededCount = layout_.hasSeparators && endLine > firstLine ? endLine - firstLine - 1 : 0;
  while (separators_.size() < neededCount)
    separators_.push_back(resources().addChild(
        *this, linePrefabs + (layout_.isHorizontal ? "V_Line.prefab" : "H_Line.prefab")));
  for (size_t index = 0; index < separators_.size(); ++index) {
    separators_[index]->show(index < neededCount);
    if (index >= neededCount) continue;
    const double offset = offsetOfLine(firstLine + index + 1) - along(layout_.space) - scrollOffset_;
    separators_[index]->position = layout_.isHorizontal ? Vec2{offset, 0} : Vec2{0, -offset};
    separators_[index]->size =
        layout_.isHorizontal ? Vec2{layout_.space.x, size.y} : Vec2{size.x, layout_.space.y};
  }
}

std::shared_ptr<Node> ScrollList::visibleNodeOf(size_t item) const {
  const auto found = std::ranges::find(visibleItems_, item, &ItemNode::item);
  return found == visibleItems_.end() ? nullptr : found->node;
}

}  // namespace club
