#include "host/Pointer.h"

#include "host/Controls.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "libs/Debug.h"

namespace club {
namespace {

std::shared_ptr<View> handlerOf(Node* touched, View::MessageKind kind) {
  for (; touched; touched = touched->parent())
    if (auto* view = dynamic_cast<View*>(touched);
        view && view->isVisible() && (view->handledMessageMask & kind) && view->accepts(kind))
      return view->sharedThis<View>();
  return nullptr;
}

std::shared_ptr<View> draggedViewFor(Vec2 direction, const std::shared_ptr<View>& touched) {
  for (auto view = touched; view; view = handlerOf(view->parent(), View::Drag))
    if (view->wantsDrag(direction)) return view;
  return touched;
}

void send(const std::shared_ptr<View>& view, void (View::*message)(const PointerEvent&),
          const PointerEvent& event) {
  if (!isAlive(view)) return;
  runSafely(view->objectName, [&] { (view.get()->*message)(event); });
}

auto drawingOrderOf(const Node& screen) {
  return screen.canvas ? screen.canvas->drawingOrder() : Canvas().drawingOrder();
}

}  // namespace

Node& targetOrCover(Node& target) {
  Node* top = &target;
  for (const auto& screen : stage().root().children())
    if (screen->canvas && screen->canvas->blocksTouchesBelow && !screen->letsTouchesThrough &&
        screen->isVisible() && drawingOrderOf(*screen) > drawingOrderOf(top->root()))
      top = screen.get();
  return *top;
}

bool countsAsClick(const PointerEvent& event) {
  return event.canBecomeClick && event.pressedView &&
         handlerOf(event.hoveredNode.get(), View::Click) == event.pressedView;
}

Pointer& pointer() { return service<Pointer>(); }

void Pointer::press(Node& target, Vec2 position) {
  Node* touched = &targetOrCover(target);
  pressTarget_ = handlerOf(touched, View::Down);
  clickTarget_ = handlerOf(touched, View::Click);
  dragTarget_ = handlerOf(touched, View::Drag);
  event_ = {.position = position,
            .movement = {},
            .pressedView = pressTarget_ ? pressTarget_ : clickTarget_,
            .hoveredNode = touched->sharedThis()};
  send(pressTarget_, &View::onPointerDown, event_);
}

void Pointer::move(Node& target, Vec2 position) {
  event_.movement = {position.x - event_.position.x, position.y - event_.position.y};
  event_.position = position;
  event_.hoveredNode = targetOrCover(target).sharedThis();
  if (!dragTarget_) return;
  if (!std::exchange(event_.isDragging, true)) {
    dragTarget_ = draggedViewFor(event_.movement, dragTarget_);
    if (dragTarget_ != clickTarget_) event_.canBecomeClick = false;
    send(dragTarget_, &View::onBeginDrag, event_);
  }
  send(dragTarget_, &View::onDrag, event_);
}

void Pointer::release() {
  const PointerEvent event = event_;
  Node* hoveredNode = event.hoveredNode.get();
  send(std::exchange(pressTarget_, nullptr), &View::onPointerUp, event);
  const auto clicked = std::exchange(clickTarget_, nullptr), dragged = std::exchange(dragTarget_, nullptr);
  if (event.canBecomeClick && clicked && handlerOf(hoveredNode, View::Click) == clicked)
    send(clicked, &View::onPointerClick, event);
  if (event.isDragging) {
    send(handlerOf(hoveredNode, View::Drop), &View::onDrop, event);
    send(dragged, &View::onEndDrag, event);
  }
  event_ = {};
}

bool isReachable(Node& target) { return target.isVisible() && &targetOrCover(target) == &target; }

void tap(Node& target) {
  pointer().press(target, target.toScreen());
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
