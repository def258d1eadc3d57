// Shows contents as dialogs over the screen, and keeps their order.
#pragma once

#include <memory>
#include <string>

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
  bool replacesBelow = false;   // of a controller: the dialog below hides, and draws itself anew afterwards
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

  int getCurrentDialogOrder() const;  // the highest; the next dialog lies above it

  bool needDialogCameraBlur() const;  // weak devices dim instead
  bool blurred() const { return isBlurred_; }

  // The highest one that takes touches, or null
  std::shared_ptr<DialogFrame> top() const;
  void closeAll();  // at once, all that the player could close and that belongs to the screen

  void updateDialogOrder();

 private:
  bool isBlurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
