// Loads assets, makes objects from prefabs, and gives memory back. An asset is named by its path; one that is
// missing gives nothing, and callers go on without it.
#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "host/Task.h"
#include "host/View.h"

namespace club {

class Resources {
 public:
  // The asset, which here is nothing but its path, or "" if it is missing.
  std::string LoadRes(const std::string& path) const;
  Task<std::string> LoadResAsync(std::string path) const;

  // A new object from a prefab, as the view that is registered for it or else a plain one.
  std::shared_ptr<Node> Instantiate(const std::string& path) const;
  template <std::derived_from<Node> T>
  std::shared_ptr<T> Instantiate(const std::string& path) const {
    return std::dynamic_pointer_cast<T>(Instantiate(path));
  }
  template <std::derived_from<Node> T = Node>
  std::shared_ptr<T> AddChild(Node& parent, const std::string& path) const {
    const auto child = Instantiate<T>(path);
    if (child) child->moveTo(parent);
    return child;
  }
  void SetUICamera(Node& object, const std::string& camera) const;

  // Prefabs of dialogs that open often
  void AddCache(const std::string& path);
  void RemoveCache(const std::string& path) { prefabs_.erase(path); }
  bool InstanceCache(const std::string& path) const { return prefabs_.contains(path); }
  // Assets kept loaded for as long as anyone asked for it
  void CacheRes(const std::string& path);
  void UncacheRes(const std::string& path);
  void ClearResCache() { uses_.clear(); }
  bool isCached(const std::string& path) const { return uses_.contains(path); }

  void SetSceneLightmaps(const std::vector<std::string>& paths);
  const std::vector<std::string>& lightmaps() const { return lightmaps_; }

  // What a scene load leaves alone; only a restart ends the second kind.
  void KeepAcrossScenes(Node& object) const { object.keep = Keep::UntilDestroyAll; }
  void KeepAcrossScenesAndDestroyAll(Node& object) const { object.keep = Keep::UntilRestart; }
  void DestroyAll() const;
  void DestroyAllHard() const;
  void SaveCurObjects() const;
  void DestroyAllExceptSaved() const;

  // The engine frees memory over a few frames, and callers wait for it.
  Task<> UnloadUnusedResAsync() const;
  void UnloadUnusedResDeep(std::function<void()> done = {}) const;
  void CollectGarbage() const;
  void CollectGarbageDeep(std::function<void()> done = {}) const;

  // What store and help pages add to the user agent of the web view; "" without an application name.
  std::string GetTervaleUserAgentAppendStr() const;

 private:
  std::set<std::string> prefabs_;
  std::unordered_map<std::string, int> uses_;
  std::vector<std::string> lightmaps_;

  Task<> inRounds(Wait between, std::function<void()> done) const;
};

}  // namespace club
