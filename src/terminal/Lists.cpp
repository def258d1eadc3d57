#include "terminal/Lists.h"

#include <algorithm>
#include <cmath>

#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/Task.h"
#include "terminal/Labels.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

constexpr double endless = 1e6;  // pixels

double along(const ScrollList& list, Vec2 size) { return list.cells().horizontal ? size.x : size.y; }
double across(const ScrollList& list, Vec2 size) { return list.cells().horizontal ? size.y : size.x; }
double& lengthOf(ScrollList& list) { return list.cells().horizontal ? list.size.x : list.size.y; }
double& widthOf(ScrollList& list) { return list.cells().horizontal ? list.size.y : list.size.x; }
bool isUnfolded(ScrollList& list) { return lengthOf(list) == endless; }
bool isLengthened(const ScrollList& list) { return !(list.size == list.cells().view); }

// ---- Rows ----

size_t rowsInView(const ScrollList& list) {
  return list.count() == 0 ? 0 : list.getEndVisibleItemIndex() - list.getStartVisibleItemIndex() + 1;
}
bool showsAll(const ScrollList& list) { return rowsInView(list) == list.count(); }

double between(const ScrollList& list) { return along(list, list.cells().space); }
double rowLength(const ScrollList& list) {
  constexpr double least = 10;  // pixels, where rows tell their length themselves
  return std::max(along(list, list.cells().cell) + between(list), least);
}

// How many it has room for. On a phone several may lie beside each other.
size_t roomOf(const ScrollList& list) {
  return list.getMaxPerLine() *
         static_cast<size_t>(std::lround((along(list, list.size) + between(list)) / rowLength(list)));
}

void makeRoom(ScrollList& list, size_t rows, size_t index) {
  list.size = list.cells().view;
  if (rows > roomOf(list)) {
    widthOf(list) = across(list, list.cells().cell);
    lengthOf(list) = static_cast<double>(rows) * rowLength(list) - between(list);
  }
  list.scrollToCellImmediate(index);
}

// What lies around a page tells of the one that shows. Mere buttons, such as banners, aren't pages.
bool isPaged(const std::shared_ptr<ScrollList>& list) {
  const auto isButton = [](const auto& row) { return dynamic_cast<const VmButton*>(&*row); };
  return list->cells().paged && std::ranges::none_of(list->children(), isButton);
}

// The lists in which it stands, from the nearest on, each with its row
void eachAround(const Node& touched, auto&& tell) {
  const Node* row = &touched;
  for (Node* around = touched.parent(); around; row = std::exchange(around, around->parent()))
    if (auto* list = dynamic_cast<ScrollList*>(around))
      tell(list->held<ScrollList>(), static_cast<size_t>(Value(row->name).toint()));
}

using Found = std::vector<std::shared_ptr<ScrollList>>;

// A list that stands in a row, such as its rewards, is told with it, and shows all.
void find(const Node& node, Found& lists, bool isInRow = false) {
  for (const auto& child : node.children()) {
    if (!child->isVisible() || isHidden(*child)) continue;
    const auto list = std::dynamic_pointer_cast<ScrollList>(child);
    while (list && isInRow && !showsAll(*list)) makeRoom(*list, roomOf(*list) + 1, 0);
    if (list && !isInRow && !isUnfolded(*list) && (!showsAll(*list) || isLengthened(*list)))
      lists.push_back(list);
    find(*child, lists, isInRow || list);
  }
}

}  // namespace

// With all that takes room on it
Page Lists::read() {
  visibleLists_.clear();
  for (const auto& layer : stage().root().children())
    if (canReach(*layer)) find(*layer, visibleLists_);
  stage().sweep();  // what a row has shown before it was taken for another
  Page page = pageOf(stage().root());
  page.hasMoreRows =
      std::ranges::any_of(visibleLists_, [](const auto& list) { return !isPaged(list) && !showsAll(*list); });
  numbers_->preview(page);
  return page;
}

Lists::Filled Lists::now(const Page& page, Window window) const {
  constexpr size_t endlessly = 10'000;  // lines
  const Sheet all = layOut(page, {.rows = endlessly, .columns = window.columns});
  Filled state{.lists = {},
               .window = window,
               .lines = all.lines.size() + all.bars.size(),
               .sheets = layOut(page, window).count};
  for (const auto& list : visibleLists_) state.lists.push_back({&*list, list->count(), list->size});
  return state;
}

Page Lists::fill(Window window) {
  Page page = read();
  if (!visibleLists_.empty() && now(page, window) != filled_) {
    Found lists(visibleLists_);
    std::ranges::stable_sort(lists, {},
                             [](const auto& list) { return list->count(); });  // so that one shows all
    for (const auto& list : lists)
      if (!isPaged(list)) fill(*list, page, window);
    filled_ = now(page, window);
  }
  lastVisibleRows_.clear();
  for (const auto& list : visibleLists_) lastVisibleRows_[&*list] = list->getEndVisibleItemIndex();
  return page;
}

// It stays where it is, or at its end. Who has been led there goes on after the last row that he has seen.
size_t Lists::rowOf(const ScrollList& list) const {
  const size_t first = list.getStartVisibleItemIndex();
  if (first == 0 || !list.isAtEnd()) return first;
  const auto seen = lastVisibleRows_.find(&list);
  const bool wasLed = seen != lastVisibleRows_.end() && seen->second + 1 >= first;
  return wasLed ? seen->second + 1 : list.count();
}

// What he has chosen in it stays in sight, though the rest of the page may need more room now.
void Lists::fill(ScrollList& list, Page& page, Window window) {
  fill(list, page, window, rowOf(list));
  const bool isChosenHere = chosen_.list.lock().get() == &list && chosen_.count == list.count();
  if (isChosenHere &&
      (chosen_.row < list.getStartVisibleItemIndex() || chosen_.row > list.getEndVisibleItemIndex()))
    fill(list, page, window, chosen_.row);
}

// A row may take several lines, or share one with others, so the page itself tells how many it holds: by leaps, as
// it's read for each. Where it needs several sheets without that, the list takes what is free on them.
void Lists::fill(ScrollList& list, Page& page, Window window, size_t index) {
  const auto resize = [&](size_t rows) { makeRoom(list, rows, index), page = read(); };
  const auto sheets = [&] { return layOut(page, window).count; };
  resize(0);
  const size_t least = sheets();
  const auto fits = [&](size_t rows) { return resize(rows), sheets() <= least; };
  size_t rows = roomOf(list), leap = 1;
  for (; !showsAll(list) && fits(rows + leap); leap *= 2) rows += leap;
  while (leap /= 2) rows += fits(rows + leap) ? leap : 0;
  resize(rows);
}

void Lists::follow(const Node& touched) {
  chosen_ = {};
  eachAround(touched, [&](const auto& list, size_t row) { chosen_ = {list, row, list->count()}; });
}

bool Lists::hasMoreRows() const {
  return !std::ranges::all_of(visibleLists_, [](const auto& list) { return list->isAtEnd(); });
}

void Lists::turn() {
  chosen_ = {};
  const bool beginAnew = !hasMoreRows();
  for (const auto& list : visibleLists_)
    if (beginAnew || !list->isAtEnd()) terminal::turn(*list);
}

bool Lists::holds(const Node& row) const {
  return std::ranges::any_of(visibleLists_,
                             [&](const auto& list) { return &*list != &row && list->contains(&row); });
}

bool Lists::turn(bool onward) {
  bool isTurned = false;
  for (const auto& list : visibleLists_) {
    const size_t first = list->getStartVisibleItemIndex(), shown = rowsInView(*list);
    if (onward ? list->isAtEnd() : first == 0) continue;
    list->scrollToCellImmediate(onward ? first + shown : first - std::min(first, shown));
    isTurned = true;
  }
  if (isTurned) chosen_ = {};
  return isTurned;
}

void turn(ScrollList& list) {
  list.scrollToCellImmediate(list.isAtEnd() ? 0 : list.getEndVisibleItemIndex() + 1);
}

// ---- A list as a whole ----

bool canUnfold(const ScrollList& list) {
  constexpr size_t mostAtOnce = 60;
  return !list.cells().paged && list.count() > 2 * rowsInView(list) && list.count() <= mostAtOnce;
}

void unfold(ScrollList& list) {
  lengthOf(list) = endless;
  list.scrollToCellImmediate(0);
}

namespace {

// A touch acts at the end of its frame: until then the rows stay what they are.
Task<> fold(std::shared_ptr<ScrollList> list, size_t row) {
  for (int frame = 0; frame < 2; ++frame) co_await nextFrame();
  list->size = list->cells().view;
  list->scrollToCellImmediate(row);
}

}  // namespace

bool isInWholeList(const Node& touched) {
  bool isWhole = false;
  eachAround(touched, [&](const auto& list, size_t) { isWhole |= isUnfolded(*list); });
  return isWhole;
}

void foldAround(const Node& touched) {
  eachAround(touched, [](const auto& list, size_t row) {
    if (isUnfolded(*list)) launch(fold(list, row));
  });
}

}  // namespace club::terminal
