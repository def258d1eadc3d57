// Server addresses of the edition `lang_orv`
#include "core/Config.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "tessel/Startup.h"

namespace club {
namespace {

struct OrvServerAddressSetup : ServerAddressSetup {
  void load() override {
    config().accountServerUrl = host().options().addresses["account_orv"].text();
    natevt().trig(native::SetAccountServerUrl);
    config().gameServerUrl = config().accountServerUrl;
  }
};

REGISTER_MODULE(OrvServerAddressSetup, "config", "lang_orv");

}  // namespace
}  // namespace club
