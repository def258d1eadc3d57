// A hidden screen or dialog that the player can go back to.
#pragma once

#include <memory>
#include <vector>

#include "host/Node.h"

namespace club {

class BaseCtrl;
class DialogFrame;

std::shared_ptr<Node> moveScreenObjectsIntoContainer(std::vector<std::shared_ptr<Node>> objects);

struct ParkedScreen {
  std::shared_ptr<Node> view;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame = {};
  std::shared_ptr<Node> container = {};

  bool canBeRestored() const { return isAlive(container) && isAlive(view); }
  void restore();
  void destroy();
};

}  // namespace club
