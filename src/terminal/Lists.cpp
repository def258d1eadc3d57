#include "terminal/Lists.h"

#include <algorithm>
#include <string>

#include "host/Stage.h"
#include "terminal/Objects.h"
#include "terminal/PageView.h"

namespace club::terminal {
namespace {

constexpr double endlessSize = 1e6;

bool showsAll(const ScrollList& list) {
  return list.getEndVisibleItemIndex() - list.getStartVisibleItemIndex() + 1 >= list.count();
}

std::shared_ptr<Node> unfold(ScrollList& list) {
  const size_t first = list.getStartVisibleItemIndex(),
               row = list.isLastItemVisible() ? list.count() - 1 : first;
  (list.layout().isHorizontal ? list.size.x : list.size.y) = endlessSize;
  list.scrollToCellImmediate(0);
  return first > 0 ? list.find(std::to_string(row)) : nullptr;
}

bool isLastRow(const Node& row) {
  const auto* list = dynamic_cast<const ScrollList*>(row.parent());
  return list && row.objectName == std::to_string(list->count() - 1);
}

bool isOnPage(const std::shared_ptr<Node>& list, const Page& page) {
  return list && list->isVisible() && (!page.dialog || page.dialog->contains(&*list));
}

}  // namespace

std::shared_ptr<Node> expandLists(const Node& root) {
  std::shared_ptr<Node> scrolledRow;
  const std::vector<std::shared_ptr<Node>> children = root.children();  // a copy, because some may be removed
  for (const auto& child : children) {
    if (!child->isVisible() || isOmittedFromPage(*child)) continue;
    const auto list = std::dynamic_pointer_cast<ScrollList>(child);
    if (list && !showsAll(*list)) {
      if (const auto row = unfold(*list)) scrolledRow = row;
      stage().finishDestruction();  // removes the old contents of reused rows
    }
    if (const auto row = expandLists(*child)) scrolledRow = row;
  }
  return scrolledRow;
}

bool isExpanded(const ScrollList& list) { return std::max(list.size.x, list.size.y) == endlessSize; }

void ScrolledLists::expand(const Node& screen) {
  const auto row = expandLists(screen);
  if (!row) return;
  row_ = row;
  if (isLastRow(*row)) listAtEnd_ = row->parent()->sharedThis<Node>();
}

void ScrolledLists::turnToScrolledRow(PageView& view, bool isNewPage, bool wasOnLastSheet) {
  // The subject of the main action stays visible.
  if (std::ranges::any_of(view.page().body, &Section::isMainActionSubject)) return row_.reset();
  if ((isNewPage || wasOnLastSheet) && isOnPage(listAtEnd_.lock(), view.page()))
    view.turnToSheet(view.sheetCount());
  const auto row = row_.lock();
  const Choice* const choice =
      row ? view.findFirst([&](const Choice& each) { return row->contains(&*each.view); }) : nullptr;
  if (!choice) return;
  view.turnToSheetWith(choice);
  row_.reset();
}

}  // namespace club::terminal
