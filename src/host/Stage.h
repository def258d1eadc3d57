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
  void startNew();
  void update() { send(View::Update, &View::update); }
  void lateUpdate() { send(View::LateUpdate, &View::lateUpdate); }
  void sweep();                             // ends what was destroyed during the frame
  bool hasStarted(const Node& node) const;  // a new view starts, and is filled, a frame after it was made

  // Whoever ends in the middle of its own work keeps its memory until the frame ends.
  void outliveFrame(std::shared_ptr<void> ended) { outliving_.push_back(std::move(ended)); }

  void destroyAll(Keep reach);  // all objects, and the kept ones up to this kind
  void saveCurrent();
  void destroyAllExceptSaved();

 private:
  friend class Node;
  friend class View;
  std::shared_ptr<Node> root_;
  std::vector<std::shared_ptr<Node>> doomed_;
  std::vector<std::shared_ptr<void>> outliving_;
  std::vector<std::weak_ptr<Node>> saved_;
  std::vector<std::shared_ptr<View>> newcomers_;
  std::vector<std::shared_ptr<View>> followers_;  // those with something to do every frame
  bool followersLeft_ = false;

  void endDoomed();
  void doom(std::shared_ptr<Node> node) { doomed_.push_back(std::move(node)); }
  void follow(std::shared_ptr<View> view) { followers_.push_back(std::move(view)); }
  void send(View::Handles which, void (View::*message)());
};

Stage& stage();

}  // namespace club
