// Screens and dialogs that have left, hidden with all their objects, until they are shown again. Of too many,
// the one that left first goes.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "host/Node.h"

namespace club {

class BaseCtrl;
class DialogFrame;

// Moves objects of the scene into a new container. What stays across scenes stays where it is.
std::shared_ptr<Node> pack(std::vector<std::shared_ptr<Node>> objects);

struct Parked {
  std::shared_ptr<Node> container, view;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame;  // of a dialog
  int64_t since = 0;

  bool usable() const { return alive(container) && alive(view); }
};

class ParkedScreens {
 public:
  size_t most = 0;

  void park(const std::string& path, Parked parked);
  std::optional<Parked> take(const std::string& path);  // back in the scene; none if its objects have gone
  void clear();

 private:
  std::unordered_map<std::string, Parked> byPath_;
  int64_t parked_ = 0;

  static void end(const Parked& parked);
};

}  // namespace club
