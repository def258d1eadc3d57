#include "host/Stage.h"

#include <algorithm>

#include "host/Session.h"
#include "libs/Debug.h"

namespace club {

Stage& stage() { return service<Stage>(); }

Stage::Stage() : root_(make<Node>()) { root_->live_ = true; }

// Messages. Lists grow while they are walked, as any message may make new objects.

void Stage::startNew() {
  for (size_t i = 0; i < newcomers_.size(); ++i) {
    const auto view = newcomers_[i];
    if (!view->live() || view->started_) continue;
    view->started_ = true;
    guarded(view->name, [&] { view->start(); });
  }
  newcomers_.clear();
}

bool Stage::hasStarted(const Node& node) const {
  const auto* view = dynamic_cast<const View*>(&node);
  return !view || view->started_;
}

void Stage::send(View::Handles which, void (View::*message)()) {
  for (size_t i = 0; i < followers_.size(); ++i) {
    if (!(followers_[i]->handles & which) || !followers_[i]->live() || !followers_[i]->started_) continue;
    const auto view = followers_[i];
    guarded(view->name, [&] { (view.get()->*message)(); });
  }
}

void View::liveChanged() {
  guarded(name, [this] {
    if (!live()) return onDisable();
    if (!awoken_) {
      awoken_ = true;
      if (handles & (Update | LateUpdate)) stage().follow(held<View>());
      awake();
    }
    if (!live()) return;  // it has hidden itself
    if (!started_) stage().newcomers_.push_back(held<View>());
    onEnable();
  });
}

void View::destroyed() {
  stage().followersLeft_ = true;
  if (awoken_) guarded(name, [this] { onDestroy(); });
}

// Ending

void Stage::sweep() {
  endDoomed();
  while (!outliving_.empty()) std::exchange(outliving_, {}).clear();  // the last holder may let go of others
}

void Stage::endDoomed() {
  for (size_t i = 0; i < doomed_.size(); ++i) std::shared_ptr<Node>(doomed_[i])->destroyNow();
  doomed_.clear();
  if (std::exchange(followersLeft_, false))
    std::erase_if(followers_, [](const auto& view) { return view->gone(); });
}

void Stage::destroyAll(Keep reach) {
  const auto all = root_->children();
  for (const auto& node : all)
    if (node->keep <= reach) node->destroyNow();
  endDoomed();
}

void Stage::saveCurrent() { saved_.assign(root_->children().begin(), root_->children().end()); }

void Stage::destroyAllExceptSaved() {
  std::vector<std::shared_ptr<Node>> kept;
  for (const auto& node : saved_) kept.push_back(node.lock());
  const auto all = root_->children();
  for (const auto& node : all)
    if (std::ranges::find(kept, node) == kept.end()) node->destroyNow();
}

}  // namespace club
