// A hidden screen or dialog to which the player can go back. If the player opens the same screen again, a new
// one is created instead of restoring this one.
#pragma once

#include <memory>
#include <vector>

#include "host/Node.h"

namespace club {

class BaseCtrl;
class DialogFrame;

// Moves objects of the scene into a new container. Objects that survive a change of scene aren't moved.
std::shared_ptr<Node> pack(std::vector<std::shared_ptr<Node>> objects);

struct ParkedScreen {
  std::shared_ptr<Node> view;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame = {};  // for dialogs only
  std::shared_ptr<Node> container = {};     // contains the objects while they are parked

  // False if the objects were destroyed, for example to free memory for a match
  bool isAvailable() const { return alive(container) && alive(view); }
  void restore();  // moves the objects back into the scene
  void end();
};

}  // namespace club
