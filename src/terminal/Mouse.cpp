#include "terminal/Mouse.h"

#include <algorithm>
#include <vector>

#include "host/Controls.h"
#include "host/Time.h"
#include "terminal/Objects.h"
#include "terminal/Touch.h"

namespace club::terminal {
namespace {

constexpr double longPress = 0.3;  // in seconds

}  // namespace

const Choice* Mouse::choiceAt(Position position) const {
  const ClickArea* const area = page_.view.clickAreaAt(position.row, position.column);
  return area ? &page_.view.choiceAt(*area) : nullptr;
}

void Mouse::press(Position position) {
  const Choice* const choice = choiceAt(position);
  press_ = {choice ? choice->key : "", hostTime().realTime};
}

void Mouse::drag(Position position) {
  const Choice *const pressed = press_ ? page_.view.find(press_->choiceKey) : nullptr, *const choice =
                                                                                           choiceAt(position);
  if (pressed && choice != pressed && isLineUpSlot(*pressed->view)) page_.selection.carry(*pressed);
  if (page_.selection.carried()) page_.selection.select(choice ? choice : pressed);
}

void Mouse::release(Position position) {
  commands_.recordPress();
  commands_.markPressAsReleased();  // unlike a key, a mouse button doesn't repeat
  const std::optional<Press> press = std::exchange(press_, {});
  const Choice *const choice = choiceAt(position), *const carried = page_.selection.carried();
  if (!carried && commands_.letGo()) return;
  if (carried && choice) return commands_.dropOn(*choice);
  if (carried) return void(page_.selection.putDown());
  if (!press || press->choiceKey != (choice ? choice->key : "")) return;
  if (!choice) return page_.selection.select(nullptr);
  if (dynamic_cast<const Slider*>(&*choice->view))
    moveSlider(*choice, position);
  else
    commands_.use(*choice);
}

bool Mouse::cancelPress() {
  press_.reset();
  return commands_.letGo();
}

// The first area is the whole row. Then comes the slider's line, between the names of its ends if they have some.
void Mouse::moveSlider(const Choice& choice, Position position) {
  std::vector<ClickArea> areas;
  std::ranges::copy_if(page_.view.clickAreas(), std::back_inserter(areas), [&](const ClickArea& each) {
    return each.choiceIndex == choice.index && each.row == position.row;
  });
  if (page_.view.clickAreaAt(position.row, position.column)->from == areas.front().from)
    return page_.selection.select(&choice);
  const ClickArea& line = areas[areas.size() / 2];
  const double place = static_cast<double>(std::clamp(position.column, line.from, line.to - 1) - line.from),
               lastPlace = static_cast<double>(line.to - 1 - line.from);
  const auto [min, max, step] = dynamic_cast<const Slider&>(*choice.view).range();
  commands_.use(choice, Value(min + (max - min) * place / lastPlace).text());
}

void Mouse::holdAfterLongPress() {
  if (!press_ || isClicking() || commands_.isHolding()) return;
  const Choice* const pressed = page_.view.find(press_->choiceKey);
  if (pressed && repeatsWhileHeld(*pressed)) commands_.use(*pressed, hold);
}

bool Mouse::isClicking() const { return press_ && hostTime().realTime < press_->at + longPress; }

}  // namespace club::terminal
