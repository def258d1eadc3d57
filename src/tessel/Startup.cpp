#include "tessel/Startup.h"

#include <set>
#include <string>
#include <vector>

#include "core/Config.h"
#include "core/Device.h"
#include "host/Host.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "tessel/Checkpoints.h"
#include "tessel/SceneStack.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr const char* loadingScene = "Assets/MorvaneRes/Game/UI/Scene/Loading/LoadingScene.tessel";

// Keeps the modules alive, because their event handlers may refer to them
struct EditionModules {
  std::vector<std::shared_ptr<EditionModule>> loaded;
};

// Must run before `startUp` sends native events, because the modules handle them.
void loadEditionModules() {
  std::set<std::string> loadedFlags;
  for (const std::string& flag : host().options().flags) {
    if (!loadedFlags.insert(flag).second) continue;
    const std::string path = "distribute/" + flag;
    runSafely(path, [&] {
      if (const auto module = modules().make<EditionModule>(path)) {
        service<EditionModules>().loaded.push_back(module);
        module->load();
      } else {
        echoInfo("no module " + path + ": the edition only replaces others");
      }
    });
  }
}

// Survives the restart, unlike a service of the session
RestartOptions& savedOptions() { return host().permanentServices.get<RestartOptions>(); }

void endSession(RestartOptions options) {
  savedOptions() = options;
  stage().destroyAll(Lifetime::UntilRestart);
  natevt().trig(native::SDK_Logout);
}

}  // namespace

void startUp() {
  loadEditionModules();
  device();  // determines the performance level, which must be known before the next event is sent
  natevt().trig(native::SetPerformanceLevel);
  if (!latestRestart().keepsServerAddresses) modules().make<ServerAddressSetup>("config")->load();
  stored::applyVoicePack(stored::SelectedVoicePack.get());
  natevt().trig(native::ConfigLoaded);
  reportCheckpoint(checkpoint::ConfigLoaded);
  scenes().loadScene(loadingScene);
}

const RestartOptions& latestRestart() { return savedOptions(); }

void restart(RestartOptions options) {
  host().restart([options] {
    endSession(options);
    host().time.scale = 1;  // a change of the server keeps the time scale
  });
}

void restartAndRedownloadContent() {
  config().resourceVersions = Value::record();
  restart();
}

bool changeServerTo(const std::string& server) {
  if (!isTrustedServer(server)) return false;
  host().restart([url = withTrailingSlash(server)] {
    config().replacementServerUrl = url;
    modules().make<ServerAddressSetup>("config")->load();
    config().accountServerUrl = config().gameServerUrl = url;
    endSession({.keepsServerAddresses = true});
  });
  return true;
}

REGISTER_MODULE(ServerAddressSetup, "config");

void ServerAddressSetup::load() const {
  config().accountServerUrl = host().options().addresses[accountServer()].text();
  natevt().trig(native::SetAccountServerUrl);
  config().gameServerUrl = config().accountServerUrl;
}

}  // namespace club
