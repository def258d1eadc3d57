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
      if (criterion == currentOrder_.by && criterion == descendingOnlyOrder) return;
      choose({criterion, criterion == currentOrder_.by ? !currentOrder_.falls : isDescending_[criterion]});
      changed(SortOrder(currentOrder_));
    });
  }
}

void SortBar::choose(const SortOrder& sorting, bool withArrow) {
  currentOrder_ = sorting;
  isDescending_[sorting.by] = sorting.falls;
  for (const auto& [criterion, button] : buttons_) {
    const bool chosen = criterion == sorting.by,
               hasArrow = chosen && withArrow && criterion != descendingOnlyOrder;
    button->selected->show(chosen);
    button->down->show(hasArrow && sorting.falls);
    button->up->show(hasArrow && !sorting.falls);
  }
}

ICON_LABELS({"sortMenuView/up", "(reversed)"}, {"itemListSortView/up", "(reversed)"},
            {"sortMenuView/down", ""}, {"itemListSortView/down", ""});

}  // namespace club
