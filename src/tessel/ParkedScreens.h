// Screens and dialogs that have left, hidden with all their objects, until they are shown again. Of too many,
// the one that left first goes.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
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
  // Back in the scene; none if its objects have gone. What was a screen doesn't come back as a dialog.
  std::optional<Parked> takeScreen(const std::string& path) { return take({path, false}); }
  std::optional<Parked> takeDialog(const std::string& path) { return take({path, true}); }
  void clear();

 private:
  struct Key {
    std::string path;
    bool isDialog;
    auto operator<=>(const Key&) const = default;
  };
  std::map<Key, Parked> byKey_;
  int64_t parked_ = 0;

  std::optional<Parked> take(const Key& key);
  static void end(const Parked& parked);
};

}  // namespace club
