// An object of the scene: a place in the tree, a rectangle, and whether it shows.
//
// The tree owns its objects. One that was destroyed goes at the end of the frame; whoever still holds it then
// holds valid memory that is `isDestroyed` and does nothing.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "host/Owner.h"

namespace club {

struct Vec2 {
  double x = 0, y = 0;
  bool operator==(const Vec2&) const = default;
};

struct Color {
  double r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
};

// On an object that draws its children on a layer of its own, above or below other such layers.
struct Canvas {
  enum class Mode { Camera, Overlay } mode = Mode::Camera;
  std::string camera;  // the world camera
  std::string layer;
  int order = 0;
  bool enabled = true;
  bool coversScreen = false;  // the whole screen: it takes the touches meant for what lies below

  // Overlays lie above what cameras draw; then the order counts.
  std::pair<bool, int> drawingOrder() const { return {mode == Mode::Overlay, order}; }
};

enum class Keep { No, UntilDestroyAll, UntilRestart };  // what a scene load leaves alone

class Node : public Owner {
 public:
  Node();
  ~Node() override;

  std::string name;
  Vec2 position, size, scale{1, 1};
  double rotation = 0;          // degrees, counter-clockwise
  double alpha = 1;             // with all below it
  bool isTouchThrough = false;  // lets a touch through to what lies below
  int renderLayer = 0;
  Keep keep = Keep::No;
  std::unique_ptr<Canvas> canvas;

  // The tree
  Node* parent() const { return parent_; }
  const std::vector<std::shared_ptr<Node>>& children() const { return children_; }
  Node& root();
  std::shared_ptr<Node> find(std::string_view childName) const;  // at any depth, its own children first
  bool contains(const Node* other) const;                        // itself too
  template <class T = Node>
  std::shared_ptr<T> held() {
    return std::static_pointer_cast<T>(std::static_pointer_cast<Node>(shared_from_this()));
  }
  void add(std::shared_ptr<Node> child);
  void moveTo(Node& newParent);        // keeps its local values; below one that is gone it goes too
  void setSiblingIndex(size_t index);  // among its siblings: later ones are drawn above earlier ones

  // Between its own space, which begins at its place, and the screen's
  Vec2 toScreen(Vec2 own = {}) const;
  Vec2 fromScreen(Vec2 point) const;

  // Whether it shows. It is live when everything above it shows too.
  void show(bool on = true);
  void hide() { show(false); }
  bool isShown() const { return isShown_; }
  bool isVisible() const { return isVisible_; }

  void destroy();  // at the end of the frame
  void destroyNow();
  bool isBeingDestroyed() const { return isBeingDestroyed_ || isDestroyed(); }
  void clearChildren();  // at the end of the frame; until then they count as children
  void clearChildrenNow();

 private:
  friend class Stage;
  Node* parent_ = nullptr;
  std::vector<std::shared_ptr<Node>> children_;
  bool isShown_ = true, isVisible_ = false, isBeingDestroyed_ = false;

  std::shared_ptr<Node> detach();
  void setVisible(bool isVisible);
  void finish();
  virtual void visibilityChanged() {}
  virtual void destroyed() {}
};

// The nearest object of this kind, from here upwards, or null.
template <class T>
T* nearest(Node* node) {
  for (; node; node = node->parent())
    if (auto* found = dynamic_cast<T*>(node)) return found;
  return nullptr;
}

}  // namespace club
