#include "tessel/control/SortBar.h"

#include "host/Labels.h"

namespace club {

SortBar::SortBar(const Names& names) {
  for (const char* name : names) {
    const auto button = makePart<SortButton>();
    button->name = name;
    add(button);
    buttons_[name] = button;
    isDescending_[name] = true;
    button->onClick([this, criterion = std::string(name)] {
      if (criterion == currentOrder_.field && criterion == descendingOnlyOrder) return;
      select({criterion,
              criterion == currentOrder_.field ? !currentOrder_.isDescending : isDescending_[criterion]});
      onChange(SortOrder(currentOrder_));
    });
  }
}

void SortBar::select(const SortOrder& sorting, bool withArrow) {
  currentOrder_ = sorting;
  isDescending_[sorting.field] = sorting.isDescending;
  for (const auto& [criterion, button] : buttons_) {
    const bool chosen = criterion == sorting.field,
               hasArrow = chosen && withArrow && criterion != descendingOnlyOrder;
    button->selected->show(chosen);
    button->down->show(hasArrow && sorting.isDescending);
    button->up->show(hasArrow && !sorting.isDescending);
  }
}

ICON_LABELS({"sortMenuView/up", "(reversed)"}, {"itemListSortView/up", "(reversed)"},
            {"sortMenuView/down", ""}, {"itemListSortView/down", ""});

}  // namespace club
