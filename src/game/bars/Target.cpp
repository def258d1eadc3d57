#include "game/bars/Target.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "core/Lang.h"
#include "game/redDot/PlayerNewFunctionModel.h"
#include "host/Session.h"
#include "libs/Registered.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/VmButton.h"

namespace club {
namespace {

struct WaysUnderWay {
  std::map<std::string_view, TaskHandle> byPath;
};

// A second tap while the server still thinks about the first does nothing.
void takeWay(const char* path, Args args) {
  TaskHandle& going = service<WaysUnderWay>().byPath[path];
  if (going.running()) return;
  const auto way = modules().make<Way>(path);
  if (!way) throw std::logic_error(std::string(path) + " is no way");
  going = start(way->go(std::move(args)));
}

}  // namespace

void go(const Target& target) { go(target, target.args ? target.args() : Args()); }

void go(const Target& target, Args args) {
  if (!modules().find(target.path)) {
    showAlertPop(trans("tips"), trans("functionNotOpen"));
    return;
  }
  if (target.feature) enterFeature(target.feature);
  switch (target.how) {
    case Target::Scene: scenes().push(target.path, std::move(args)); break;
    case Target::Dialog: scenes().pushDialog(target.path, std::move(args)); break;
    case Target::Change: scenes().change(target.path, std::move(args)); break;
    case Target::Way: takeWay(target.path, std::move(args)); break;
  }
}

Targets::Targets(std::initializer_list<Target> all) : vector(all) { addRegistered(all); }

const Target* Targets::find(std::string_view name) const {
  const auto found = std::ranges::find(*this, name, &Target::name);
  return found == end() ? nullptr : &*found;
}

TargetButtons::TargetButtons(Node* owner, const Targets& targets, Opens opens) {
  for (const Target& target : targets) {
    const auto button = makePart<VmButton>();
    button->name = target.name;
    button->onClick([&target, opens] {
      if (!opens || opens(target)) go(target);
    });
    owner->add(button);
    buttons_.push_back(button);
  }
}

VmButton& TargetButtons::operator[](std::string_view name) const {
  const auto found =
      std::ranges::find(buttons_, name, [](const auto& button) { return std::string_view(button->name); });
  if (found == buttons_.end()) throw std::out_of_range("no button " + std::string(name));
  return **found;
}

}  // namespace club
