#include "tessel/ParkedScreens.h"

#include <algorithm>

#include "host/Stage.h"

namespace club {

std::shared_ptr<Node> pack(std::vector<std::shared_ptr<Node>> objects) {
  const auto container = make<Node>();
  container->name = "parked";
  container->keep = Keep::UntilDestroyAll;
  stage().root().add(container);
  for (const auto& object : objects)
    if (object->keep == Keep::No && !object->dying()) object->moveTo(*container);
  return container;
}

void ParkedScreens::end(const Parked& parked) {
  parked.container->destroy();
  stage().outliveFrame(parked.ctrl);
}

void ParkedScreens::park(const std::string& path, Parked parked) {
  const auto earlier = byPath_.find(path);
  const bool taken = earlier != byPath_.end() && earlier->second.usable();
  if (taken || !parked.usable()) return end(parked);  // nobody would ever show it again
  parked.since = ++parked_;
  byPath_[path] = std::move(parked);
  while (byPath_.size() > most) {
    const auto first =
        std::ranges::min_element(byPath_, {}, [](const auto& entry) { return entry.second.since; });
    end(first->second);
    byPath_.erase(first);
  }
}

std::optional<Parked> ParkedScreens::take(const std::string& path) {
  auto found = byPath_.extract(path);
  if (!found || !found.mapped().usable()) return {};
  Node& container = *found.mapped().container;
  const auto objects = container.children();
  for (const auto& object : objects) object->moveTo(stage().root());
  container.destroyNow();
  return std::move(found.mapped());
}

void ParkedScreens::clear() {
  for (const auto& [path, parked] : std::exchange(byPath_, {})) end(parked);
}

}  // namespace club
