#include "host/Stage.h"

#include "host/Session.h"
#include "libs/Debug.h"

namespace club {

Stage& stage() { return service<Stage>(); }

Stage::Stage() : root_(make<Node>()) { root_->isVisible_ = true; }

// ---- Messages ----
// The loops use indexes, because any message may create objects and so extend the lists.

void Stage::startNewViews() {
  for (size_t i = 0; i < newViews_.size(); ++i) {
    const auto view = newViews_[i];
    if (!view->isVisible() || view->hasStarted_) continue;
    view->hasStarted_ = true;
    runSafely(view->objectName, [&] { view->start(); });
  }
  newViews_.clear();
}

bool Stage::hasStarted(const Node& node) const {
  const auto* view = dynamic_cast<const View*>(&node);
  return !view || view->hasStarted_;
}

void Stage::send(View::MessageKind kind, void (View::*message)()) {
  for (size_t i = 0; i < viewsToUpdate_.size(); ++i) {
    if (!(viewsToUpdate_[i]->handledMessageMask & kind) || !viewsToUpdate_[i]->isVisible() ||
        !viewsToUpdate_[i]->hasStarted_)
      continue;
    const auto view = viewsToUpdate_[i];
    runSafely(view->objectName, [&] { (view.get()->*message)(); });
  }
}

void View::onVisibilityChanged() {
  runSafely(objectName, [this] {
    if (!isVisible()) return onDisable();
    if (!isAwake_) {
      isAwake_ = true;
      if (handledMessageMask & (Update | LateUpdate)) stage().scheduleUpdates(sharedThis<View>());
      awake();
    }
    if (!isVisible()) return;  // `awake` may have hidden the view
    if (!hasStarted_) stage().newViews_.push_back(sharedThis<View>());
    onEnable();
  });
}

void View::onDestroyed() {
  stage().hasDestroyedViews_ = true;
  if (isAwake_) runSafely(objectName, [this] { onDestroy(); });
}

// ---- Destruction ----

void Stage::finishDestruction() {
  destroyPendingNodes();
  // Destroying an object can add more objects to the list.
  while (!keptUntilFrameEnd_.empty()) std::exchange(keptUntilFrameEnd_, {}).clear();
}

void Stage::destroyPendingNodes() {
  for (size_t i = 0; i < nodesToDestroy_.size(); ++i) std::shared_ptr<Node>(nodesToDestroy_[i])->destroyNow();
  nodesToDestroy_.clear();
  if (std::exchange(hasDestroyedViews_, false))
    std::erase_if(viewsToUpdate_, [](const auto& view) { return view->isDestroyed(); });
}

void Stage::destroyAll(Lifetime maxLifetime) {
  const auto children = root_->children();
  for (const auto& node : children)
    if (node->lifetime <= maxLifetime) node->destroyNow();
  destroyPendingNodes();
}

}  // namespace club
