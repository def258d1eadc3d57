#include "tessel/ParkedScreen.h"

#include <utility>

#include "host/Stage.h"

namespace club {

std::shared_ptr<Node> moveScreenObjectsIntoContainer(std::vector<std::shared_ptr<Node>> objects) {
  const auto container = make<Node>();
  container->objectName = "parked";
  container->lifetime = Lifetime::UntilDestroyAll;
  stage().root().add(container);
  for (const auto& object : objects)
    if (object->lifetime == Lifetime::UntilSceneChange && !object->isBeingDestroyed())
      object->moveTo(*container);
  return container;
}

void ParkedScreen::restore() {
  const auto objects = container->children();
  for (const auto& object : objects) object->moveTo(stage().root());
  std::exchange(container, nullptr)->destroyNow();
}

void ParkedScreen::destroy() {
  if (container) std::exchange(container, nullptr)->destroy();
  stage().keepUntilFrameEnd(ctrl);
}

}  // namespace club
