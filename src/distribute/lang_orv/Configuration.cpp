// The edition `lang_orv` has its own account server.
#include "host/Modules.h"
#include "tessel/Startup.h"

namespace club {
namespace {

struct OrvServerAddressSetup : ServerAddressSetup {
  const char* accountServer() const override { return "account_orv"; }
};

REGISTER_MODULE(OrvServerAddressSetup, "config", "lang_orv");

}  // namespace
}  // namespace club
