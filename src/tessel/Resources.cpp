#include "tessel/Resources.h"

#include "host/Assets.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "host/Stage.h"

namespace club {
namespace {

constexpr const char* interfaceCamera = "UICamera";
constexpr int rounds = 3;  // what one round frees may free more in the next

}  // namespace

// Loading

std::string Resources::LoadRes(const std::string& path) const { return assets().has(path) ? path : ""; }

Task<std::string> Resources::LoadResAsync(std::string path) const {
  co_await nextFrame();
  co_return LoadRes(path);
}

std::shared_ptr<Node> Resources::Instantiate(const std::string& path) const {
  if (LoadRes(path).empty()) return nullptr;
  const Module* module = modules().ofPrefab(path);
  const auto object = module ? std::dynamic_pointer_cast<Node>(module->make()) : make<Node>();
  if (object->name.empty())
    object->name = path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1);
  SetUICamera(*object, interfaceCamera);
  stage().root().add(object);
  return object;
}

void Resources::SetUICamera(Node& object, const std::string& camera) const {
  if (object.canvas) object.canvas->camera = camera;
}

// Caching

void Resources::AddCache(const std::string& path) {
  if (!LoadRes(path).empty()) prefabs_.insert(path);
}

void Resources::CacheRes(const std::string& path) {
  if (uses_.contains(path) || !LoadRes(path).empty()) ++uses_[path];
}

void Resources::UncacheRes(const std::string& path) {
  const auto used = uses_.find(path);
  if (used != uses_.end() && --used->second <= 0) uses_.erase(used);
}

void Resources::SetSceneLightmaps(const std::vector<std::string>& paths) {
  lightmaps_.clear();
  for (const std::string& path : paths) lightmaps_.push_back(LoadRes(path));
}

// Destroying

void Resources::DestroyAll() const {
  stage().destroyAll(Keep::UntilDestroyAll);
  natevt().trig("res_destroyAll");
}

void Resources::DestroyAllHard() const { stage().destroyAll(Keep::UntilRestart); }
void Resources::SaveCurObjects() const { stage().saveCurrent(); }
void Resources::DestroyAllExceptSaved() const { stage().destroyAllExceptSaved(); }

// Memory. Nothing is left to free here, as objects go with their last holder: what remains are the frames it
// takes.

Task<> Resources::UnloadUnusedResAsync() const { co_await nextFrame(); }

Task<> Resources::inRounds(Wait between, std::function<void()> done) const {
  for (int round = 0; round < rounds; ++round) {
    co_await UnloadUnusedResAsync();
    co_await between;
  }
  if (!done) co_return;
  co_await waitForEndOfFrame();
  done();
}

void Resources::UnloadUnusedResDeep(std::function<void()> done) const {
  start(inRounds(nextFrame(), std::move(done)));
}
void Resources::CollectGarbageDeep(std::function<void()> done) const {
  start(inRounds(waitForNextEndOfFrame(), std::move(done)));
}

void Resources::CollectGarbage() const { start(UnloadUnusedResAsync()); }

std::string Resources::GetTervaleUserAgentAppendStr() const {
  const std::string name = natevt().trig("SDK_GetAppName").text();
  return name.empty() ? "" : "[ZPL_IAB/" + name + ";]";
}

}  // namespace club
