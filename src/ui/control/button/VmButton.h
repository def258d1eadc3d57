// Every pressable object of the interface. One tap never reaches two buttons: after a click all of them
// refuse others for the rest of the frame and the next one. What a click does is done at the end of its
// frame.
#pragma once

#include <functional>

#include "host/View.h"

namespace club {

class VmButton : public View {
 public:
  void regOnButtonClick(std::function<void()> function) { onClick_ = std::move(function); }
  void onPointerClick(const PointerEvent&) override;

 private:
  std::function<void()> onClick_;
};

}  // namespace club
