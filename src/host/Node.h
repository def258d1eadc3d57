// A scene object with a parent, a rectangle and visibility.
//
// A `shared_ptr` can point to an object that has already been destroyed: see `isDestroyed`.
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

struct Canvas {
  enum class Mode { Camera, Overlay } mode = Mode::Camera;
  std::string camera;
  std::string layer;
  int order = 0;
  bool enabled = true;
  bool blocksTouchesBelow = false;

  std::pair<bool, int> drawingOrder() const { return {mode == Mode::Overlay, order}; }
};

enum class Lifetime { UntilSceneChange, UntilDestroyAll, UntilRestart };

class Node : public Owner {
 public:
  Node();
  ~Node() override;

  std::string objectName;
  Vec2 position, size, scale{1, 1};
  double rotation = 0;  // in degrees, counter-clockwise
  double alpha = 1;
  bool letsTouchesThrough = false;
  int renderLayer = 0;
  Lifetime lifetime = Lifetime::UntilSceneChange;
  std::unique_ptr<Canvas> canvas;

  // ---- The tree ----
  Node* parent() const { return parent_; }
  const std::vector<std::shared_ptr<Node>>& children() const { return children_; }
  Node& root();
  std::shared_ptr<Node> find(std::string_view childName) const;
  bool contains(const Node* node) const;  // also true for the object itself
  template <class T = Node>
  std::shared_ptr<T> sharedThis() {
    return std::static_pointer_cast<T>(std::static_pointer_cast<Node>(shared_from_this()));
  }
  void add(std::shared_ptr<Node> child);
  // If the new parent has been destroyed, destroys this object as well.
  void moveTo(Node& newParent);
  void setSiblingIndex(size_t index);

  Vec2 toScreen(Vec2 localPoint = {}) const;
  Vec2 fromScreen(Vec2 point) const;

  // An object is visible if it and all its ancestors are shown.
  void show(bool on = true);
  void hide() { show(false); }
  bool isShown() const { return isShown_; }
  bool isVisible() const { return isVisible_; }

  void destroy();  // takes effect at the end of the frame
  void destroyNow();
  bool isBeingDestroyed() const { return isBeingDestroyed_ || isDestroyed(); }
  void clearChildren();
  void clearChildrenNow();

 private:
  friend class Stage;
  Node* parent_ = nullptr;
  std::vector<std::shared_ptr<Node>> children_;
  bool isShown_ = true, isVisible_ = false, isBeingDestroyed_ = false;

  std::shared_ptr<Node> detach();
  void setVisible(bool isVisible);
  void finish();
  virtual void onVisibilityChanged() {}
  virtual void onDestroyed() {}
};

template <class T>
T* nearest(Node* node) {
  for (; node; node = node->parent())
    if (auto* found = dynamic_cast<T*>(node)) return found;
  return nullptr;
}

}  // namespace club
