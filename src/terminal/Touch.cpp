#include "terminal/Touch.h"

#include <cmath>
#include <utility>

#include "host/Controls.h"
#include "host/Pointer.h"
#include "match/overlay/OptionButton.h"
#include "match/overlay/Strokes.h"
#include "terminal/Lists.h"
#include "terminal/Objects.h"

namespace club::terminal {
namespace {

constexpr const char* nothing = "\"\"";  // as an empty field shows it
constexpr double aside = 60;             // a card that is pulled sideways is lifted

// Who has chosen a row needs the others no more.
void touchOne(View& view) {
  tap(view);
  foldAround(view);
}

}  // namespace

bool needsValue(const View& view) {
  return dynamic_cast<const InputField*>(&view) || dynamic_cast<const Slider*>(&view);
}

// A slider would move to the nearest that it has, and a word counts as 0.
bool acceptsValue(const View& view, const std::string& value) {
  if (dynamic_cast<const Toggle*>(&view)) return value == "on" || value == "off";
  const auto* slider = dynamic_cast<const Slider*>(&view);
  if (!slider) return needsValue(view) && !value.empty();
  const auto [from, to, step] = slider->range();
  const auto number = Value(value).number();
  return number && *number >= from && *number <= to &&
         (step == 0 || std::remainder(*number - from, step) == 0);
}

std::string valueHint(const View& view, const std::string& name) {
  if (const auto* slider = dynamic_cast<const Slider*>(&view)) {
    const std::string from = Value(slider->range().from).text(), to = Value(slider->range().to).text();
    return "Write " + from + " to " + to + " behind it: " + name + ' ' + to;
  }
  const auto* field = dynamic_cast<const InputField*>(&view);
  const bool isWritten = field && !field->text().empty();
  return "Write behind it: " + name + " Ann" +
         (isWritten ? ", or " + name + ' ' + nothing + " to empty it" : "");
}

void use(const Choice& choice, const std::string& text) {
  pointer().release();  // what was held
  View& view = *choice.view;
  const auto* toggle = dynamic_cast<const Toggle*>(&view);
  if (toggle && !text.empty() && toggle->on() == (text == "on")) return;  // so it is already
  if (auto* field = dynamic_cast<InputField*>(&view); field && !text.empty())
    type(*field, text == nothing ? "" : text);
  else if (auto* slider = dynamic_cast<Slider*>(&view); slider && !text.empty())
    slide(*slider, Value(text).num());
  else if (auto* list = dynamic_cast<ScrollList*>(&view))
    choice.key.ends_with(wholeList) ? unfold(*list) : turn(*list);
  else if (isStroke(choice))
    draw(choice);
  else if (isMarker(view))
    pointer().press(view);
  else
    touchOne(view);
}

bool isStroke(const Choice& choice) {
  return dynamic_cast<const match::StrokeSurface*>(&*choice.view) != nullptr;
}

bool isMove(const Choice& choice) {
  return isStroke(choice) || dynamic_cast<const match::OptionButton*>(&*choice.view);
}

// The line may have moved since the page was read, or be gone.
void draw(const Choice& choice) {
  for (const match::Stroke& stroke : dynamic_cast<const match::StrokeSurface&>(*choice.view).strokes()) {
    if (!choice.key.ends_with(stroke.name)) continue;
    pointer().press(*choice.view, stroke.from);
    pointer().move(*choice.view, stroke.to);
    pointer().release();
    return;
  }
}

bool carry(View& from, Node& to) {
  if (!(from.handles & View::Drag) || !from.takes(View::Drag)) return false;
  const Vec2 start = from.toScreen(), end = to.toScreen();
  pointer().press(from, start);
  pointer().move(from, {start.x + aside, start.y});
  pointer().move(to, end);
  pointer().release();
  return true;
}

}  // namespace club::terminal
