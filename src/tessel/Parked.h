// A hidden screen or dialog to which the player can go back. Opening the same screen again doesn't restore
// the parked screen, but creates a new one.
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

  // False if the objects were destroyed, for example to free memory for a match
  bool isAvailable() const { return alive(container) && alive(view); }
  void restore();  // moves its objects back into the scene
  void end();
};

}  // namespace club
