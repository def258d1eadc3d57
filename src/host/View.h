// A scene object with its own code. A view overrides the functions that it needs:
//
//   class CourtView : public View {
//     Ui<Text> title{this, "title"};        // objects of its prefab, created with the view
//     OptionalUi<Node> help{this, "help"};  // may be missing from the prefab: test before use
//     void start() override { title->set("Court"); }
//   };
#pragma once

#include <concepts>
#include <cstdint>

#include "host/Node.h"

namespace club {

struct PointerEvent {
  Vec2 position, movement;
  std::shared_ptr<Node> pressedView;
  std::shared_ptr<Node> hoveredNode;
  bool canBecomeClick = true;
  bool isDragging = false;
};

bool countsAsClick(const PointerEvent& event);

class View : public Node {
 public:
  // When the view first appears, `awake` and `onEnable` run immediately. `start` runs later, before the first
  // `update`.
  virtual void awake() {}
  virtual void onEnable() {}
  virtual void start() {}
  virtual void onDisable() {}
  virtual void onDestroy() {}
  virtual void update() {}
  virtual void lateUpdate() {}

  virtual void onPointerDown(const PointerEvent&) {}
  virtual void onPointerUp(const PointerEvent&) {}  // only for a view that overrides `onPointerDown`
  virtual void onPointerClick(const PointerEvent&) {}
  virtual void onBeginDrag(const PointerEvent&) {}
  virtual void onDrag(const PointerEvent&) {}
  virtual void onEndDrag(const PointerEvent&) {}
  virtual void onDrop(const PointerEvent&) {}

  enum MessageKind : uint8_t { Update = 1, LateUpdate = 2, Down = 4, Click = 8, Drag = 16, Drop = 32 };
  uint8_t handledMessageMask = 0;
  // If this returns false, the touch goes to the nearest ancestor that accepts it.
  virtual bool accepts(MessageKind) const { return true; }
  virtual bool wantsDrag(Vec2) const { return true; }

 private:
  friend class Stage;
  bool isAwake_ = false, hasStarted_ = false;
  void onVisibilityChanged() override;
  void onDestroyed() override;
};

namespace detail {

// Without an override, `&Type::message` has the same type as `&View::message`.
#define CLUB_OVERRIDES(Type, message)                                          \
  !(requires {                                                                 \
    &Type::message;                                                            \
    requires std::same_as<decltype(&Type::message), decltype(&View::message)>; \
  })

template <class T>
consteval uint8_t handledMessageMaskOf() {
  uint8_t kinds = 0;
  if (CLUB_OVERRIDES(T, update)) kinds |= View::Update;
  if (CLUB_OVERRIDES(T, lateUpdate)) kinds |= View::LateUpdate;
  if (CLUB_OVERRIDES(T, onPointerDown)) kinds |= View::Down;
  if (CLUB_OVERRIDES(T, onPointerClick)) kinds |= View::Click;
  if (CLUB_OVERRIDES(T, onDrag)) kinds |= View::Drag;
  if (CLUB_OVERRIDES(T, onDrop)) kinds |= View::Drop;
  return kinds;
}
#undef CLUB_OVERRIDES

}  // namespace detail

// Use this instead of `std::make_shared`, which doesn't set `handledMessageMask`.
template <std::derived_from<Node> T, class... Arguments>
std::shared_ptr<T> make(Arguments&&... arguments) {
  auto node = std::make_shared<T>(std::forward<Arguments>(arguments)...);
  if constexpr (std::derived_from<T, View>) node->handledMessageMask = detail::handledMessageMaskOf<T>();
  return node;
}

}  // namespace club
