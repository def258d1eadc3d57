#include "terminal/ArrowKeys.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "host/Controls.h"
#include "terminal/MatchView.h"

namespace club::terminal {
namespace {

using Key = TerminalInput::Key;

bool isBackward(Key key) { return key == Key::Up || key == Key::Previous; }

// Returns 0 if `to` is in another direction.
int distance(Key key, const ClickArea& from, const ClickArea& to) {
  constexpr int row = 300;
  const int down = static_cast<int>(to.row) - static_cast<int>(from.row),
            right = static_cast<int>(to.from) - static_cast<int>(from.from), onward = down * row + right;
  switch (key) {
    case Key::Up: return down < 0 ? std::abs(right) - down * row : 0;
    case Key::Down: return down > 0 ? std::abs(right) + down * row : 0;
    case Key::Left: return down == 0 ? std::max(-right, 0) : 0;
    case Key::Right: return down == 0 ? std::max(right, 0) : 0;
    case Key::Previous: return std::max(-onward, 0);
    default: return std::max(onward, 0);
  }
}

// Returns null if there is no choice in this direction on the sheet.
const Choice* neighbour(const PageView& view, const Choice& from, Key key) {
  const std::vector<ClickArea>& areas = view.clickAreas();
  // A choice can have several areas, such as a text and a drawing. The arrow keys only go to the first.
  const auto firstAreaOf = [&](const Choice& choice) {
    return std::ranges::find(areas, choice.index, &ClickArea::choiceIndex);
  };
  // In a match, the arrows don't lead from the player's choices to the menu, which can end the match.
  const bool staysOutOfMenu = key != Key::Next && !isInMatchMenu(from);
  const auto start = firstAreaOf(from);
  const Choice* nearest = nullptr;
  int shortestDistance = 0;
  for (auto area = areas.begin(); start != areas.end() && area != areas.end(); ++area) {
    const Choice& choice = view.choiceAt(*area);
    const bool isSkipped = area != firstAreaOf(choice) || (key == Key::Up && isBalance(choice)) ||
                           (staysOutOfMenu && isInMatchMenu(choice));
    const int areaDistance = isSkipped ? 0 : distance(key, *start, *area);
    if (areaDistance > 0 && (!nearest || areaDistance < shortestDistance))
      nearest = &choice, shortestDistance = areaDistance;
  }
  return nearest;
}

}  // namespace

bool isForward(Key key) { return key == Key::Down || key == Key::Next; }

const Choice* firstForArrowKeys(const PageView& view) {
  // After the first sheet, the tabs come last, because the player is looking for something on this sheet.
  const auto rank = [&](const ClickArea& area) {
    const Choice& choice = view.choiceAt(area);
    return isBalance(choice) ? 2 : view.sheetNumber() > 1 && choice.isOnAllSheets ? 1 : 0;
  };
  const auto first = std::ranges::min_element(view.clickAreas(), {}, rank);
  return first == view.clickAreas().end() || rank(*first) == 2 ? nullptr : &view.choiceAt(*first);
}

const Choice& stepFrom(const Choice& from, Key key, PageView& view) {
  // Left and Right change the slider, so Up and Down also reach the choices beside it.
  if (dynamic_cast<const Slider*>(&*from.view)) key = isForward(key) ? Key::Next : Key::Previous;
  const Choice* const next = neighbour(view, from, key);
  const size_t sheet = view.sheetNumber() + isForward(key) - isBackward(key);
  const bool leavesSheet = !from.isOnAllSheets && (!next || next->isOnAllSheets) &&
                           sheet != view.sheetNumber() && sheet > 0 && sheet <= view.sheetCount();
  if (!leavesSheet) return next ? *next : from;
  view.turnToSheet(sheet);
  std::vector<ClickArea> areas = view.clickAreas();
  std::erase_if(areas, [&](const ClickArea& area) { return view.choiceAt(area).isOnAllSheets; });
  return areas.empty() ? from : view.choiceAt(isForward(key) ? areas.front() : areas.back());
}

}  // namespace club::terminal
