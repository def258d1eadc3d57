// Loads assets, and creates objects from prefabs.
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
  std::string loadRes(const std::string& path) const;
  Task<std::string> loadResAsync(std::string path) const;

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

  void keepAcrossScenes(Node& object) const { object.lifetime = Lifetime::UntilDestroyAll; }
  void keepUntilRestart(Node& object) const { object.lifetime = Lifetime::UntilRestart; }
  void destroyAll() const;

  void collectGarbageDeep(std::function<void()> done = {}) const;

  std::string getUserAgentSuffix() const;  // for the publisher's web pages

 private:
  std::vector<std::string> lightmaps_;
};

Resources& resources();

}  // namespace club
