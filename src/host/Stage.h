// The tree of all scene objects. Calls the views' `start`, `update` and `lateUpdate`.
#pragma once

#include <memory>
#include <vector>

#include "host/View.h"

namespace club {

class Stage {
 public:
  Stage();
  Node& root() { return *root_; }

  void startNewViews();
  void update() { send(View::Update, &View::update); }
  void lateUpdate() { send(View::LateUpdate, &View::lateUpdate); }
  void finishDestruction();
  bool hasStarted(const Node& node) const;

  // Keeps a destroyed object in memory, because one of its functions may still be running.
  void keepUntilFrameEnd(std::shared_ptr<void> object) { keptUntilFrameEnd_.push_back(std::move(object)); }

  void destroyAll(Lifetime maxLifetime);

 private:
  friend class Node;
  friend class View;
  std::shared_ptr<Node> root_;
  std::vector<std::shared_ptr<Node>> nodesToDestroy_;
  std::vector<std::shared_ptr<void>> keptUntilFrameEnd_;
  std::vector<std::shared_ptr<View>> newViews_;
  std::vector<std::shared_ptr<View>> viewsToUpdate_;
  bool hasDestroyedViews_ = false;

  void destroyPendingNodes();
  void scheduleDestruction(std::shared_ptr<Node> node) { nodesToDestroy_.push_back(std::move(node)); }
  void scheduleUpdates(std::shared_ptr<View> view) { viewsToUpdate_.push_back(std::move(view)); }
  void send(View::MessageKind kind, void (View::*message)());
};

Stage& stage();

}  // namespace club
