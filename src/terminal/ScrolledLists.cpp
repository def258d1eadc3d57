#include "terminal/ScrolledLists.h"

#include <algorithm>
#include <string>

#include "terminal/Lists.h"
#include "terminal/MatchView.h"

namespace club::terminal {
namespace {

bool isLastRow(const Node& row) {
  const auto* list = dynamic_cast<const ScrollList*>(row.parent());
  return list && row.name == std::to_string(list->count() - 1);
}

bool isOnPage(const std::shared_ptr<Node>& list, const Page& page) {
  return list && list->isVisible() && (!page.dialog || page.dialog->contains(&*list));
}

}  // namespace

void ScrolledLists::expand(const Node& screen) {
  const auto row = isWatchingMatch() ? nullptr : expandLists(screen);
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
