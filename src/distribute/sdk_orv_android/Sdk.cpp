#include "distribute/sdk_orv_android/SdkPart.h"
#include "host/Modules.h"
#include "tessel/Startup.h"

namespace club {
namespace {

struct Sdk : FlagModule {
  void load() override {
    for (const SdkPart& part : registered<SdkPart>()) part.load();
  }
};

REGISTER_MODULE(Sdk, "distribute/sdk_orv_android");

}  // namespace
}  // namespace club
