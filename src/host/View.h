// A scene object with code of its own. The engine calls its messages; a view overrides those that it needs:
//
//   class CourtView : public View {
//     Ui<Text> title{this, "title"};       // the named objects of its prefab, made with it
//     Opt<Button> help{this, "help"};      // one that the prefab may lack: test it before use
//     void start() override { title->set("Court"); }
//   };
#pragma once

#include <concepts>
#include <cstdint>

#include "host/Node.h"

namespace club {

struct PointerEvent {
  Vec2 position, moved;
  std::shared_ptr<Node> pressed;  // what took the press
  std::shared_ptr<Node> under;    // what lies under the pointer now
  bool canClick = true;           // the press may still end as a click
  bool dragging = false;
};

bool isClick(const PointerEvent& event);  // if it were released now

class View : public Node {
 public:
  // In this order when it first shows; the first two inside the call that makes it, `start` with the next
  // frame.
  virtual void awake() {}
  virtual void onEnable() {}
  virtual void start() {}
  virtual void onDisable() {}
  virtual void onDestroy() {}
  // Once a frame while it shows
  virtual void update() {}
  virtual void lateUpdate() {}

  virtual void onPointerDown(const PointerEvent&) {}
  virtual void onPointerUp(const PointerEvent&) {}
  virtual void onPointerClick(const PointerEvent&) {}
  virtual void onBeginDrag(const PointerEvent&) {}
  virtual void onDrag(const PointerEvent&) {}
  virtual void onEndDrag(const PointerEvent&) {}
  virtual void onDrop(const PointerEvent&) {}

  // What a class overrides. The frame visits only views that have something to do.
  enum Handles : uint8_t { Update = 1, LateUpdate = 2, Down = 4, Up = 8, Click = 16, Drag = 32, Drop = 64 };
  uint8_t handles = 0;
  // Whether it takes such a touch just now; what it doesn't take goes to the next object above it.
  virtual bool takes(Handles) const { return true; }
  // Whether a drag that begins this way is meant for it, and not for what lies around it and wants it.
  virtual bool wantsDrag(Vec2) const { return true; }

 private:
  friend class Stage;
  bool isAwake_ = false, hasStarted_ = false;
  void visibilityChanged() override;
  void destroyed() override;
};

namespace detail {

// A message counts as overridden when its address says so, or when the class keeps it to itself.
#define CLUB_OVERRIDES(Type, message)                                          \
  !(requires {                                                                 \
    &Type::message;                                                            \
    requires std::same_as<decltype(&Type::message), decltype(&View::message)>; \
  })

template <class T>
consteval uint8_t handled() {
  uint8_t all = 0;
  if (CLUB_OVERRIDES(T, update)) all |= View::Update;
  if (CLUB_OVERRIDES(T, lateUpdate)) all |= View::LateUpdate;
  if (CLUB_OVERRIDES(T, onPointerDown)) all |= View::Down;
  if (CLUB_OVERRIDES(T, onPointerUp)) all |= View::Up;
  if (CLUB_OVERRIDES(T, onPointerClick)) all |= View::Click;
  if (CLUB_OVERRIDES(T, onDrag)) all |= View::Drag;
  if (CLUB_OVERRIDES(T, onDrop)) all |= View::Drop;
  return all;
}
#undef CLUB_OVERRIDES

}  // namespace detail

// Every object is made here, so that the host knows what it handles.
template <std::derived_from<Node> T, class... Arguments>
std::shared_ptr<T> make(Arguments&&... arguments) {
  auto node = std::make_shared<T>(std::forward<Arguments>(arguments)...);
  if constexpr (std::derived_from<T, View>) node->handles = detail::handled<T>();
  return node;
}

}  // namespace club
