#include "tessel/control/SortBar.h"

namespace club {

SortBar::SortBar(const Names& names) {
  for (const char* name : names) {
    const auto button = makeViewPart<SortButton>();
    button->objectName = name;
    add(button);
    buttons_[name] = button;
    isDescending_[name] = true;
    button->onClick([this, field = std::string(name)] {
      if (field == currentOrder_.field && field == descendingOnlyField) return;
      select({field, field == currentOrder_.field ? !currentOrder_.isDescending : isDescending_[field]});
      onChange(SortOrder(currentOrder_));  // a copy, because the listener may call `select`
    });
  }
}

void SortBar::select(const SortOrder& sorting, bool withArrow) {
  currentOrder_ = sorting;
  isDescending_[sorting.field] = sorting.isDescending;
  for (const auto& [field, button] : buttons_) {
    const bool isSelected = field == sorting.field,
               hasArrow = isSelected && withArrow && field != descendingOnlyField;
    button->selected->show(isSelected);
    button->down->show(hasArrow && sorting.isDescending);
    button->up->show(hasArrow && !sorting.isDescending);
  }
}

}  // namespace club
