// Buttons of the home page that the edition `lang_orv` hides
#include "features/home/HiddenEntries.h"

#include "host/Modules.h"
#include "host/NativeEvents.h"

namespace club::home {
namespace {

struct OrvHiddenEntries : HiddenEntries {
  std::vector<std::string_view> names() const override {
    std::vector<std::string_view> hidden = {"specialQuestBoxView", "peakBoxView", "transfortBoxView",
                                            "arenaBoxView"};
    if (natevt().trig(native::AreMoreHomeEntriesHiddenInOrv).isTruthy())
      hidden.insert(hidden.end(), {"ladderBoxView", "notice", "activationCode"});
    return hidden;
  }
};
REGISTER_MODULE(OrvHiddenEntries, "ui/scene/home/HiddenEntries", "lang_orv");

}  // namespace
}  // namespace club::home
