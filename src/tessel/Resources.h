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
  std::string loadRes(const std::string& path) const;
  Task<std::string> loadResAsync(std::string path) const;

  // A new object from a prefab, as the view that is registered for it or else a plain one.
  std::shared_ptr<Node> instantiate(const std::string& path) const;
  template <std::derived_from<Node> T>
  std::shared_ptr<T> instantiate(const std::string& path) const {
    return std::dynamic_pointer_cast<T>(instantiate(path));
  }
  template <std::derived_from<Node> T = Node>
  std::shared_ptr<T> addChild(Node& parent, const std::string& path) const {
    const auto child = instantiate<T>(path);
    if (child) child->moveTo(parent);
    return child;
  }
  void setUICamera(Node& object, const std::string& camera) const;

  // Prefabs of dialogs that open often
  void addCache(const std::string& path);
  void removeCache(const std::string& path) { prefabs_.erase(path); }
  bool instanceCache(const std::string& path) const { return prefabs_.contains(path); }
  // Assets kept loaded for as long as anyone asked for it
  void cacheRes(const std::string& path);
  void uncacheRes(const std::string& path);
  void clearResCache() { uses_.clear(); }
  bool isCached(const std::string& path) const { return uses_.contains(path); }

  void setSceneLightmaps(const std::vector<std::string>& paths);
  const std::vector<std::string>& lightmaps() const { return lightmaps_; }

  // What a scene load leaves alone; only a restart ends the second kind.
  void keepAcrossScenes(Node& object) const { object.keep = Keep::UntilDestroyAll; }
  void keepAcrossScenesAndDestroyAll(Node& object) const { object.keep = Keep::UntilRestart; }
  void destroyAll() const;
  void destroyAllHard() const;
  void saveCurObjects() const;
  void destroyAllExceptSaved() const;

  // The engine frees memory over a few frames, and callers wait for it.
  Task<> unloadUnusedResAsync() const;
  void unloadUnusedResDeep(std::function<void()> done = {}) const;
  void collectGarbage() const;
  void collectGarbageDeep(std::function<void()> done = {}) const;

  // What store and help pages add to the user agent of the web view; "" without an application name.
  std::string getTervaleUserAgentAppendStr() const;

 private:
  std::set<std::string> prefabs_;
  std::unordered_map<std::string, int> uses_;
  std::vector<std::string> lightmaps_;

  Task<> inRounds(Wait between, std::function<void()> done) const;
};

Resources& resources();

}  // namespace club
