#include "terminal/Fingerprint.h"

#include <functional>
#include <string>
#include <utility>

#include "host/Controls.h"
#include "host/Graphics.h"
#include "host/Time.h"
#include "match/overlay/Swipes.h"
#include "terminal/Objects.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

class Fingerprint {
 public:
  size_t number = 0;

  void add(const Node& node) {
    mix(&node, node.position.x, node.position.y);
    if (const auto* graphic = dynamic_cast<const Graphic*>(&node))
      addGraphic(*graphic);
    else if (const auto* view = dynamic_cast<const View*>(&node))
      addView(*view);
    for (const auto& child : node.children())
      if (child->isVisible()) add(*child);
  }

 private:
  void addGraphic(const Graphic& graphic) {
    mix(graphic.enabled, graphic.color.r, graphic.color.g, graphic.color.b, graphic.color.a);
    if (const auto* text = dynamic_cast<const Text*>(&graphic))
      mix(text->text());
    else if (const auto* image = dynamic_cast<const Image*>(&graphic))
      mix(image->sprite, image->spriteOverride, image->fill);
  }
  void addView(const View& view) {
    mix(view.accepts(View::Click));
    if (const auto* button = dynamic_cast<const VmButton*>(&view))
      mix(button->hasAction());
    else if (dynamic_cast<const Control*>(&view))
      mix(valueText(view));
    else if (const auto* area = dynamic_cast<const match::SwipeArea*>(&view))
      for (const match::Swipe& swipe : area->swipes()) mix(swipe.name, swipe.hint);
  }
  template <class... Values>
  void mix(const Values&... values) {
    constexpr size_t prime = 0x100000001b3;
    ((number = (number ^ std::hash<Values>()(values)) * prime, number ^= number >> 32), ...);
  }
};

}  // namespace

bool ChangeDetector::hasChangedWithin(double seconds, const Node& screen) {
  Fingerprint fingerprint;
  fingerprint.add(screen);
  if (std::exchange(fingerprint_, fingerprint.number) != fingerprint.number) changedAt_ = hostTime().realTime;
  return hostTime().realTime < changedAt_ + seconds;
}

}  // namespace club::terminal
