// A hidden screen or dialog that the player can come back to. It belongs to one entry of the screen stack:
// opening the same screen again creates another one, which starts afresh.
#pragma once

#include <memory>
#include <vector>

#include "host/Node.h"

namespace club {

class BaseCtrl;
class DialogFrame;

// Moves objects of the scene into a new container, except those that survive a change of scene.
std::shared_ptr<Node> pack(std::vector<std::shared_ptr<Node>> objects);

struct Parked {
  std::shared_ptr<Node> view;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame = {};  // for dialogs only
  std::shared_ptr<Node> container = {};     // holds the objects while they are parked

  // The objects may have been destroyed to free memory for a match
  bool isAvailable() const { return alive(container) && alive(view); }
  void restore();  // moves its objects back into the scene
  void end();
};

}  // namespace club
