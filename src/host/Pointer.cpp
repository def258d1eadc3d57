#include "host/Pointer.h"

#include "host/Controls.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "libs/Debug.h"

namespace club {
namespace {

std::shared_ptr<View> handler(Node* touched, View::MessageKind kind) {
  for (; touched; touched = touched->parent())
    if (auto* view = dynamic_cast<View*>(touched);
        view && view->isVisible() && (view->handles & kind) && view->takes(kind))
      return view->held<View>();
  return nullptr;
}

std::shared_ptr<View> meantBy(Vec2 direction, const std::shared_ptr<View>& touched) {
  for (auto view = touched; view; view = handler(view->parent(), View::Drag))
    if (view->wantsDrag(direction)) return view;
  return touched;
}

void send(const std::shared_ptr<View>& view, void (View::*message)(const PointerEvent&),
          const PointerEvent& event) {
  if (!alive(view)) return;
  guarded(view->name, [&] { (view.get()->*message)(event); });
}

auto height(const Node& screen) {
  return screen.canvas ? screen.canvas->drawingOrder() : Canvas().drawingOrder();
}

}  // namespace

Node& reached(Node& target) {
  Node* top = &target;
  for (const auto& screen : stage().root().children())
    if (screen->canvas && screen->canvas->blocksTouchesBelow && !screen->letsTouchesThrough &&
        screen->isVisible() && height(*screen) > height(top->root()))
      top = screen.get();
  return *top;
}

bool countsAsClick(const PointerEvent& event) {
  return event.canBecomeClick && event.pressed && handler(event.under.get(), View::Click) == event.pressed;
}

Pointer& pointer() { return service<Pointer>(); }

void Pointer::press(Node& target, Vec2 at) {
  Node* touched = &reached(target);
  pressedView_ = handler(touched, View::Down);
  clickedView_ = handler(touched, View::Click);
  draggedView_ = handler(touched, View::Drag);
  event_ = {.position = at,
            .moved = {},
            .pressed = pressedView_ ? pressedView_ : clickedView_,
            .under = touched->held()};
  send(pressedView_, &View::onPointerDown, event_);
}

void Pointer::move(Node& target, Vec2 position) {
  event_.moved = {position.x - event_.position.x, position.y - event_.position.y};
  event_.position = position;
  event_.under = reached(target).held();
  if (!draggedView_) return;
  if (!std::exchange(event_.dragging, true)) {
    draggedView_ = meantBy(event_.moved, draggedView_);
    if (draggedView_ != clickedView_) event_.canBecomeClick = false;
    send(draggedView_, &View::onBeginDrag, event_);
  }
  send(draggedView_, &View::onDrag, event_);
}

void Pointer::release() {
  const PointerEvent event = event_;
  Node* under = event.under.get();
  send(std::exchange(pressedView_, nullptr), &View::onPointerUp, event);
  const auto clicked = std::exchange(clickedView_, nullptr), dragged = std::exchange(draggedView_, nullptr);
  if (event.canBecomeClick && clicked && handler(under, View::Click) == clicked)
    send(clicked, &View::onPointerClick, event);
  if (event.dragging) {
    send(handler(under, View::Drop), &View::onDrop, event);
    send(dragged, &View::onEndDrag, event);
  }
  event_ = {};
}

bool isReachable(Node& target) { return target.isVisible() && &reached(target) == &target; }

void tap(Node& touched) {
  pointer().press(touched, touched.toScreen());
  pointer().release();
}

bool type(InputField& field, const std::string& text) {
  tap(field);
  return field.type(text);
}

void slide(Slider& slider, double to) {
  const Range range = slider.range();
  pointer().press(slider);
  pointer().move(slider, {(to - slider.value()) / (range.to - range.from) * slider.size.x, 0});
  pointer().release();
}

}  // namespace club
