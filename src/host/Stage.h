// The tree of all scene objects, and the messages that views get from the frame.
#pragma once

#include <memory>
#include <vector>

#include "host/View.h"

namespace club {

class Stage {
 public:
  Stage();
  Node& root() { return *root_; }

  // The steps of a frame, called by the host in this order
  void startNewViews();
  void update() { send(View::Update, &View::update); }
  void lateUpdate() { send(View::LateUpdate, &View::lateUpdate); }
  void sweep();                             // ends what was destroyed during the frame
  bool hasStarted(const Node& node) const;  // a new view starts, and is filled, a frame after it was made

  // Whoever ends in the middle of its own work keeps its memory until the frame ends.
  void keepUntilFrameEnd(std::shared_ptr<void> ended) { keptUntilFrameEnd_.push_back(std::move(ended)); }

  void destroyAll(Keep reach);  // all objects, and the kept ones up to this kind
  void keepCurrentObjects();
  void destroyAllExceptSaved();

 private:
  friend class Node;
  friend class View;
  std::shared_ptr<Node> root_;
  std::vector<std::shared_ptr<Node>> destroyedNodes_;
  std::vector<std::shared_ptr<void>> keptUntilFrameEnd_;
  std::vector<std::weak_ptr<Node>> keptObjects_;
  std::vector<std::shared_ptr<View>> newViews_;
  std::vector<std::shared_ptr<View>> lateUpdateViews_;  // those with something to do every frame
  bool hasRemovedLateUpdates_ = false;

  void finishDestroyed();
  void scheduleDestroy(std::shared_ptr<Node> node) { destroyedNodes_.push_back(std::move(node)); }
  void follow(std::shared_ptr<View> view) { lateUpdateViews_.push_back(std::move(view)); }
  void send(View::Handles which, void (View::*message)());
};

Stage& stage();

}  // namespace club
