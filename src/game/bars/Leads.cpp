#include "game/bars/Leads.h"

#include <algorithm>
#include <stdexcept>

#include "game/redDot/PlayerNewFunctionModel.h"
#include "host/Modules.h"
#include "tessel/VmButton.h"

namespace club {

void go(const ScreenLink& lead) {
  Target target = lead.to();
  if (lead.feature && modules().find(target.screen.path)) markFeatureSeen(lead.feature);
  go(std::move(target));
}

const ScreenLink* Leads::find(std::string_view name) const {
  const auto found = std::ranges::find(*this, name, &ScreenLink::name);
  return found == end() ? nullptr : &*found;
}

LinkButtons::LinkButtons(Node* owner, const Leads& leads, CanOpen opens) {
  for (const ScreenLink& lead : leads) {
    const auto button = makePart<VmButton>();
    button->name = lead.name;
    button->onClick([&lead, opens] {
      if (!opens || opens(lead)) go(lead);
    });
    owner->add(button);
    buttons_.push_back(button);
  }
}

VmButton& LinkButtons::operator[](std::string_view name) const {
  const auto found =
      std::ranges::find(buttons_, name, [](const auto& button) { return std::string_view(button->name); });
  if (found == buttons_.end()) throw std::out_of_range("no button " + std::string(name));
  return **found;
}

}  // namespace club
