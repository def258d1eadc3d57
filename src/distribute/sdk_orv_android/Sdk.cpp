// Connects the edition `sdk_orv_android` to the publisher's software.
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "host/Modules.h"
#include "tessel/Startup.h"

namespace club {
namespace {

struct Sdk : EditionModule {
  void load() override {
    for (const SdkHandlers& handlers : registeredEntries<SdkHandlers>()) handlers.registerAll();
  }
};

REGISTER_MODULE(Sdk, "distribute/sdk_orv_android");

}  // namespace
}  // namespace club
