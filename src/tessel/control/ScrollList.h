// A list that scrolls, and has objects only for the items in view, however many there are. One that scrolls
// out of view comes back on the other side with new content. Screens use `ListView`.
#pragma once

#include <cmath>
#include <functional>
#include <vector>

#include "host/Tween.h"
#include "host/View.h"

namespace club {

struct Cells {
  Vec2 view{600, 800};  // of the list itself
  Vec2 cell{600, 100};
  Vec2 space{};  // between two cells
  bool horizontal = false;
  bool paged = false;  // comes to rest at a whole cell
  bool lines = false;  // drawn between the cells
};

class ScrollList : public View {
 public:
  explicit ScrollList(const Cells& cells);

  void scrollToCell(size_t item);
  void scrollToCellImmediate(size_t item);
  void scrollToPreviousGroup();  // by a page
  void scrollToNextGroup();
  // From 1 at the top to 0, or from 0 at the left to 1.
  void scrollToPosImmediate(double position);
  double getScrollNormalizedPos() const;

  size_t count() const { return count_; }
  bool hasBeenFilled() const { return hasBeenFilled_; }  // else nobody has said that there are none
  size_t getStartVisibleItemIndex() const;
  size_t getEndVisibleItemIndex() const;
  size_t getMaxPerLine() const;
  bool isAtEnd() const { return count_ == 0 || getEndVisibleItemIndex() + 1 == count_; }
  const Cells& cells() const { return cells_; }
  void reset(const Cells& cells);  // lays everything out anew

  std::function<void(size_t item)> onItemIndexChanged;  // the first one in view
  std::function<void(double position)> onScrollPositionChanged;

  bool scrolls = true;  // whether the player may move it
  bool takes(Handles) const override { return scrolls; }
  bool wantsDrag(Vec2 way) const override { return std::abs(along(way)) >= std::abs(across(way)); }
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent&) override;

 protected:
  void rebuild(size_t count);  // all objects get their content anew; stays where it is
  void extend(size_t count);   // more items at the end: those in view stay as they are
  std::shared_ptr<Node> shownItem(size_t item) const;
  void refillItem(size_t item);

 private:
  struct Shown {
    std::shared_ptr<Node> node;
    size_t item;
    int kind;
  };
  Cells cells_;
  size_t count_ = 0, current_ = 0;
  bool hasBeenFilled_ = false;
  double offset_ = 0;                // how far it is scrolled
  std::vector<double> lineOffsets_;  // of every line, where they differ in length; else empty
  std::vector<Shown> visibleItems_;  // in the order of the items
  std::vector<Shown> unusedItems_;
  std::vector<std::shared_ptr<Node>> drawnLines_;
  std::optional<Tween> scrollAnimation_;

  virtual std::shared_ptr<Node> createItem(size_t item) = 0;  // not filled yet
  virtual void resetItem(Node& node, size_t item) = 0;
  virtual int kindOf(size_t) const { return 0; }
  virtual double lengthOf(size_t) const { return 0; }  // 0: all are as long as a cell

  double along(const Vec2& size) const { return cells_.horizontal ? size.x : size.y; }
  double across(const Vec2& size) const { return cells_.horizontal ? size.y : size.x; }
  size_t lineCount() const;
  double startOf(size_t line) const;
  double startOfItem(size_t item) const;
  size_t lineAt(double offset) const;
  double furthest() const;
  void measure(size_t count);
  void scrollTo(double offset);
  void animateTo(double offset);
  void jumpTo(double offset);
  void layOut();
  void place(const Shown& shown) const;
  void placeLines(size_t first, size_t last);
  Shown take(size_t item);
};

}  // namespace club
