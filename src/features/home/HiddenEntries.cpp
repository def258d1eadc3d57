#include "features/home/HiddenEntries.h"

#include "host/Modules.h"
#include "host/NativeEvents.h"

namespace club::home {
namespace {

constexpr const char* path = "ui/scene/home/HiddenEntries";
REGISTER_MODULE(HiddenEntries, path);

}  // namespace

std::vector<std::string_view> HiddenEntries::names() const {
  if (!natevt().trig(native::AreSomeHomeEntriesHidden).isTruthy()) return {};
  return {"specialQuestBoxView", "peakBoxView", "transfortBoxView", "activationCode"};
}

std::vector<std::string_view> hiddenButtonNames() { return modules().make<HiddenEntries>(path)->names(); }

}  // namespace club::home
