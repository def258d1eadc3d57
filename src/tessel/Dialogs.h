// Opens dialogs above the screen, and manages their order.
#pragma once

#include <memory>
#include <string>

#include "host/Modules.h"
#include "tessel/Resources.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

// How a dialog appears and behaves
struct DialogOptions {
  DialogMode mode = DialogMode::Camera;
  bool touchClose = true;       // a touch outside the content closes it
  bool withShadow = true;       // dims or blurs everything below
  bool unblockRaycast = false;  // lets touches pass to what is below
  bool blocksBackKey = false;   // only code can close it
  int overlaySortingOrder = 0;  // a fixed order, which doesn't affect other dialogs
  // For dialogs with a controller: hides the dialog below, which is redrawn when this one closes
  bool replacesBelow = false;
};

class Dialogs {
 public:
  // Returns the new content, or null if its prefab is missing. The caller can fill the content before it
  // starts in the next frame.
  //
  //   const auto rules = dialogs().showDialog<RulesView>();
  //   rules->initView(season);
  template <std::derived_from<View> V>
  std::shared_ptr<V> showDialog(const DialogOptions& options = {}) {
    return std::dynamic_pointer_cast<V>(
        showDialog(std::string(modules().prefabOf(typeid(V))), options)->content);
  }
  // Returns the frame around the content.
  std::shared_ptr<DialogFrame> showDialog(const std::string& path, const DialogOptions& options = {});
  // Blocks all touches while a request runs, even if the screen changes. The caller closes the dialog.
  std::shared_ptr<DialogFrame> showWait();
  void showDebugInfo(const Value& value);  // shows any value as nested text, for debugging

  int getCurrentDialogOrder() const;  // the highest order in use; the next dialog is above it

  bool needDialogCameraBlur() const;  // slow devices dim instead
  bool blurred() const { return isBlurred_; }

  // The top dialog that accepts touches, or null
  std::shared_ptr<DialogFrame> top() const;
  void closeAll();  // closes all dialogs of the screen that the player could close, without animations

  void updateDialogOrder();

 private:
  bool isBlurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
