#include "terminal/Mouse.h"

#include <algorithm>
#include <vector>

#include "host/Controls.h"
#include "host/Time.h"
#include "terminal/MatchView.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

constexpr const char* clickAgainHint = "Now press Enter, or click again.";
constexpr const char* clickButtonHint = "Now press Enter, or click the button at the end of the row.";

constexpr double longPress = 0.3;  // in seconds

}  // namespace

const Choice* Mouse::choiceAt(Position position) const {
  const ClickArea* const area = page_.view.clickAreaAt(position.row, position.column);
  return area ? &page_.view.choiceAt(*area) : nullptr;
}

void Mouse::press(Position position) {
  const Choice* const choice = choiceAt(position);
  press_ = {choice ? choice->key : "", hostTime().realTime, choice && choice == page_.selection.selected()};
  page_.selection.select(choice);
}

void Mouse::drag(Position position) {
  const Choice *const pressed = press_ ? page_.view.find(press_->choiceKey) : nullptr, *const choice =
                                                                                           choiceAt(position);
  if (pressed && choice != pressed && isMovable(*pressed)) page_.selection.carry(*pressed);
  page_.selection.select(choice ? choice : pressed);
}

void Mouse::release(Position position) {
  const std::optional<Press> press = std::exchange(press_, {});
  const ClickArea* const area = page_.view.clickAreaAt(position.row, position.column);
  const Choice *const choice = choiceAt(position), *const carried = page_.selection.carried();
  if (!carried && commands_.letGo()) return;
  if (carried) return choice ? commands_.dropOn(*choice) : void(page_.selection.putDown());
  if (!press || !choice || choice->key != press->choiceKey) return;
  // In a match, "skip the match" may have replaced a harmless choice under the mouse.
  if (isInMatchMenu(*choice) && choice->hasConsequences && !press->wasSelected)
    return commands_.showHint(clickAgainHint);
  if (choice->hasConsequences && isBesideButton(*area)) return commands_.showHint(clickButtonHint);
  if (commands_.checkPriceIsNew(*choice)) return;
  dynamic_cast<const Slider*>(&*choice->view) ? moveSlider(*choice, *area, position.column)
                                              : commands_.use(*choice);
}

// A click on a sponsor's name must not sign his contract, so only a click on the button itself does.
bool Mouse::isBesideButton(const ClickArea& area) const {
  const auto isButton = [&](const ClickArea& each) {
    return each.isLabelInRow && each.choiceIndex == area.choiceIndex;
  };
  return !isButton(area) && std::ranges::any_of(page_.view.clickAreas(), isButton);
}

// A slider has four areas: its name, the lowest value, the line and the highest value.
void Mouse::moveSlider(const Choice& choice, const ClickArea& area, size_t column) {
  std::vector<ClickArea> areas;
  std::ranges::copy_if(page_.view.clickAreas(), std::back_inserter(areas), [&](const ClickArea& each) {
    return each.choiceIndex == area.choiceIndex && each.row == area.row;
  });
  if (area.from == areas.front().from) return;  // the name only selects the slider
  const ClickArea& line = areas[areas.size() / 2];
  const double place = static_cast<double>(std::clamp(column, line.from, line.to - 1) - line.from),
               lastPlace = static_cast<double>(line.to - 1 - line.from);
  const auto [min, max, step] = dynamic_cast<const Slider&>(*choice.view).range();
  commands_.use(choice, Value(min + (max - min) * place / lastPlace).text());
}

void Mouse::holdAfterLongPress() {
  if (!press_ || isClicking() || commands_.isHolding()) return;
  const Choice* const pressed = page_.view.find(press_->choiceKey);
  if (pressed && pressed == page_.selection.selected() && repeatsWhileHeld(*pressed))
    commands_.use(*pressed, "hold");
}

bool Mouse::isClicking() const { return press_ && hostTime().realTime < press_->at + longPress; }

}  // namespace club::terminal
