// A scrolling list that creates objects only for visible items, and reuses them. Screens use derived
// classes, such as `ListView`.
#pragma once

#include <cmath>
#include <functional>
#include <vector>

#include "host/Tween.h"
#include "host/View.h"

namespace club {

struct ListLayout {
  Vec2 view{600, 800};
  Vec2 cell{600, 100};
  Vec2 space{};  // between cells
  bool isHorizontal = false;
  bool snapsToCells = false;  // after a drag, the list moves to the start of a cell
  bool hasSeparators = false;
};

class ScrollList : public View {
 public:
  explicit ScrollList(const ListLayout& layout);

  void scrollToCell(size_t item);
  void scrollToCellImmediate(size_t item);
  void scrollToPreviousGroup();
  void scrollToNextGroup();
  // A position is 1 at the top of the list and 0 at the bottom. In a horizontal list, it is 0 at the left end
  // and 1 at the right end.
  void scrollToPosImmediate(double position);
  double getScrollNormalizedPos() const;

  size_t count() const { return count_; }
  bool hasReceivedData() const { return hasReceivedData_; }
  size_t getStartVisibleItemIndex() const;
  size_t getEndVisibleItemIndex() const;
  size_t getMaxPerLine() const;
  bool isLastItemVisible() const { return count_ == 0 || getEndVisibleItemIndex() + 1 == count_; }
  const ListLayout& layout() const { return layout_; }
  void reset(const ListLayout& layout);

  std::function<void(size_t item)> onItemIndexChanged;
  std::function<void(double position)> onScrollPositionChanged;

  bool canScroll = true;
  bool accepts(MessageKind) const override { return canScroll; }
  bool wantsDrag(Vec2 direction) const override {
    return std::abs(along(direction)) >= std::abs(across(direction));
  }
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent&) override;

 protected:
  void rebuild(size_t count);
  void extendTo(size_t count);  // doesn't refill the visible items
  std::shared_ptr<Node> visibleNodeOf(size_t item) const;

 private:
  struct ItemNode {
    std::shared_ptr<Node> node;
    size_t item;
    int kind;
  };
  ListLayout layout_;
  size_t count_ = 0, firstVisibleItem_ = 0;
  bool hasReceivedData_ = false;
  double scrollOffset_ = 0;  // in pixels
  std::vector<double> lineOffsets_;
  std::vector<ItemNode> visibleItems_;
  std::vector<ItemNode> unusedItems_;
  std::vector<std::shared_ptr<Node>> separators_;
  std::optional<Tween> scrollAnimation_;

  virtual std::shared_ptr<Node> createItem(size_t item) = 0;
  virtual void resetItem(Node& node, size_t item) = 0;
  virtual int kindOf(size_t) const { return 0; }
  virtual double lengthOf(size_t) const { return 0; }

  double along(const Vec2& size) const { return layout_.isHorizontal ? size.x : size.y; }
  double across(const Vec2& size) const { return layout_.isHorizontal ? size.y : size.x; }
  size_t lineCount() const;
  double offsetOfLine(size_t line) const;
  double offsetOfItem(size_t item) const;
  size_t lineAt(double offset) const;
  double maxOffset() const;
  void measure(size_t count);
  void scrollTo(double offset);
  void animateTo(double offset);
  void jumpTo(double offset);
  void updateVisibleItems();
  void place(const ItemNode& item) const;
  void placeSeparators(size_t firstLine, size_t endLine);
  ItemNode acquireItemNode(size_t item);
};

}  // namespace club
