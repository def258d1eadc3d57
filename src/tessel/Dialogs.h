// Shows contents as dialogs over the screen, and keeps their order.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "host/Modules.h"
#include "tessel/Resources.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

// How a dialog stands over the screen.
struct DialogOptions {
  DialogMode mode = DialogMode::Camera;
  bool touchClose = true;       // by a touch beside the content
  bool withShadow = true;       // dims or blurs what lies below
  bool unblockRaycast = false;  // lets touches through to it
  bool blocksBackKey = false;   // as nobody but whoever shows it may close it
  int overlaySortingOrder = 0;  // a fixed one, which leaves the others' order alone
  bool standsIn = false;        // of a controller: the dialog below hides, and draws itself anew afterwards
};

class Dialogs {
 public:
  // The new content, or null if its prefab is missing: fill it before it starts with the next frame.
  //
  //   const auto rules = dialogs().showDialog<RulesView>();
  //   rules->initView(season);
  template <std::derived_from<View> V>
  std::shared_ptr<V> showDialog(const DialogOptions& options = {}) {
    return std::dynamic_pointer_cast<V>(
        showDialog(std::string(modules().prefabOf(typeid(V))), options)->content);
  }
  // The frame around any content
  std::shared_ptr<DialogFrame> showDialog(const std::string& path, const DialogOptions& options = {});
  // Blocks the screen while a request runs, whatever becomes of the screen. Whoever shows it closes it.
  std::shared_ptr<DialogFrame> showWait();
  void showDebugInfo(const Value& value);  // any value, as nested text, for whoever looks for a fault

  // Each dialog lies 100 above the highest one.
  int applyDialogOrder();
  void setDialogOrder(int order) { orders_.insert(order); }
  void restoreDialogOrder(int order);
  int getCurrentDialogOrder() const { return orders_.empty() ? 0 : *orders_.rbegin(); }

  bool needDialogCameraBlur() const;  // weak devices dim instead
  bool blurred() const { return blurred_; }

  // The highest one that takes touches, or null
  std::shared_ptr<DialogFrame> top() const;
  void closeAll();  // at once, all that the player could close and that belongs to the screen

  // One that the back key doesn't know, as it belongs to the scene stack or goes by itself
  std::shared_ptr<DialogFrame> openDialog(const std::string& path, const DialogOptions& options);
  void arrangeDialogs();
  bool backToDialog();  // the back key: whether a dialog took it

 private:
  std::multiset<int> orders_;
  std::vector<std::weak_ptr<DialogFrame>> tracked_;  // for the back key, the newest last
  bool blurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
