// A screen or dialog that has left, hidden with all its objects until the player comes back to it. It belongs to its
// place on the way back: whoever goes to the same screen anew gets one that begins as the first one did.
#pragma once

#include <memory>
#include <vector>

#include "host/Node.h"

namespace club {

class BaseCtrl;
class DialogFrame;

// Moves objects of the scene into a new container. What stays across scenes stays where it is.
std::shared_ptr<Node> pack(std::vector<std::shared_ptr<Node>> objects);

struct Parked {
  std::shared_ptr<Node> view;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame = {};  // of a dialog
  std::shared_ptr<Node> container = {};     // while it is parked

  bool isAvailable() const { return alive(container) && alive(view); }  // a match may have needed the memory
  void restore();                                                       // its objects return to the scene
  void end();
};

}  // namespace club
