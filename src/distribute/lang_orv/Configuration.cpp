#include "core/Config.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "tessel/Startup.h"

namespace club {
namespace {

struct OrvConfiguration : Configuration {
  void load() override {
    config().accountServerUrl = host().options().addresses["account_orv"].text();
    natevt().trig(native::ChooseAccountServer);
    config().gameServerUrl = config().accountServerUrl;
  }
};

REGISTER_MODULE(OrvConfiguration, "config", "lang_orv");

}  // namespace
}  // namespace club
