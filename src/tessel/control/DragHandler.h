// An area that reports drags to its owner, for example to turn a 3D model.
#pragma once

#include "core/Callback.h"
#include "host/View.h"

namespace club {

class DragHandler : public View {
 public:
  Callback<PointerEvent> dragStarted, dragged, dragEnded;

  void onBeginDrag(const PointerEvent& event) override { dragStarted(event); }
  void onDrag(const PointerEvent& event) override { dragged(event); }
  void onEndDrag(const PointerEvent& event) override { dragEnded(event); }
};

}  // namespace club
