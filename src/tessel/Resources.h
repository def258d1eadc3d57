// Loads assets, makes objects from prefabs, and gives memory back. An asset is named by its path; one that is
// missing gives nothing, and callers go on without it.
#pragma once

#include <functional>
#include <memory>
#include <string>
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

  void setSceneLightmaps(const std::vector<std::string>& paths);
  const std::vector<std::string>& lightmaps() const { return lightmaps_; }

  // What a scene load leaves alone; only a restart ends the second kind.
  void keepAcrossScenes(Node& object) const { object.keep = Keep::UntilDestroyAll; }
  void keepAcrossScenesAndDestroyAll(Node& object) const { object.keep = Keep::UntilRestart; }
  void destroyAll() const;
  void saveCurObjects() const;
  void destroyAllExceptSaved() const;

  void collectGarbageDeep(std::function<void()> done = {}) const;  // the engine needs a few frames for it

  // What store and help pages add to the user agent of the web view; "" without an application name.
  std::string getTervaleUserAgentAppendStr() const;

 private:
  std::vector<std::string> lightmaps_;
};

Resources& resources();

}  // namespace club
