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
  const Key key{path, parked.frame != nullptr};
  const auto earlier = byKey_.find(key);
  const bool taken = earlier != byKey_.end() && earlier->second.usable();
  if (taken || !parked.usable()) return end(parked);  // nobody would ever show it again
  parked.since = ++parked_;
  byKey_[key] = std::move(parked);
  while (byKey_.size() > most) {
    const auto first =
        std::ranges::min_element(byKey_, {}, [](const auto& entry) { return entry.second.since; });
    end(first->second);
    byKey_.erase(first);
  }
}

std::optional<Parked> ParkedScreens::take(const Key& key) {
  auto found = byKey_.extract(key);
  if (!found || !found.mapped().usable()) return {};
  Node& container = *found.mapped().container;
  const auto objects = container.children();
  for (const auto& object : objects) object->moveTo(stage().root());
  container.destroyNow();
  return std::move(found.mapped());
}

void ParkedScreens::clear() {
  for (const auto& [key, parked] : std::exchange(byKey_, {})) end(parked);
}

}  // namespace club
