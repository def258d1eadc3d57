#include "game/bars/ScreenLinks.h"

#include <algorithm>
#include <stdexcept>

#include "game/redDot/PlayerNewFunctionModel.h"
#include "host/Modules.h"
#include "tessel/VmButton.h"

namespace club {

void go(const ScreenLink& link) {
  ScreenCall target = link.to();
  // `go` refuses to open a screen that this edition doesn't have.
  if (link.feature && modules().find(target.screen.path)) markFeatureAsSeen(link.feature);
  go(std::move(target));
}

const ScreenLink* ScreenLinks::find(std::string_view name) const {
  const auto found = std::ranges::find(*this, name, &ScreenLink::name);
  return found == end() ? nullptr : &*found;
}

LinkButtons::LinkButtons(Node* owner, const ScreenLinks& links, LinkGuard guard) {
  for (const ScreenLink& link : links) {
    const auto button = makeViewPart<VmButton>();
    button->objectName = link.name;
    button->onClick([&link, guard] {
      if (!guard || guard(link)) go(link);
    });
    owner->add(button);
    buttons_.push_back(button);
  }
}

VmButton& LinkButtons::operator[](std::string_view name) const {
  const auto found = std::ranges::find(
      buttons_, name, [](const auto& button) { return std::string_view(button->objectName); });
  if (found == buttons_.end()) throw std::out_of_range("no button " + std::string(name));
  return **found;
}

}  // namespace club
