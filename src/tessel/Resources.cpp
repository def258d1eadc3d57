#include "tessel/Resources.h"

#include "host/Assets.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "host/Stage.h"

namespace club {
namespace {

constexpr const char* interfaceCamera = "UICamera";
constexpr int garbageCollectionRounds = 3;

}  // namespace

Resources& resources() { return service<Resources>(); }

// ---- Loading ----

std::string Resources::loadRes(const std::string& path) const { return assets().has(path) ? path : ""; }

Task<std::string> Resources::loadResAsync(std::string path) const {
  co_await nextFrame();
  co_return loadRes(path);
}

std::shared_ptr<Node> Resources::instantiate(const std::string& path) const {
  if (loadRes(path).empty()) return nullptr;
  const Module* module = modules().findByPrefab(path);
  const auto object = module ? std::dynamic_pointer_cast<Node>(module->make()) : make<Node>();
  if (object->objectName.empty())
    object->objectName = path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1);
  if (object->canvas) object->canvas->camera = interfaceCamera;
  stage().root().add(object);
  return object;
}

void Resources::setSceneLightmaps(const std::vector<std::string>& paths) {
  lightmaps_.clear();
  for (const std::string& path : paths) lightmaps_.push_back(loadRes(path));
}

// ---- Destroying ----

void Resources::destroyAll() const {
  stage().destroyAll(Lifetime::UntilDestroyAll);
  natevt().trig(native::res_destroyAll);
}

// ---- Memory ----
//
// Objects are freed with their last reference, so `collectGarbageDeep` only waits as long as an engine would.

void Resources::collectGarbageDeep(std::function<void()> done) const {
  launch([done = std::move(done)]() -> Task<> {
    for (int round = 0; round < garbageCollectionRounds; ++round) {
      co_await nextFrame();
      co_await waitForNextEndOfFrame();
    }
    if (!done) co_return;
    co_await waitForEndOfFrame();
    done();
  });
}

// ---- Web pages ----

std::string Resources::getUserAgentSuffix() const {
  const std::string name = natevt().trig(native::SDK_GetAppName).text();
  return name.empty() ? "" : "[ZPL_IAB/" + name + ";]";
}

}  // namespace club
