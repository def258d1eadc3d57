// Opens dialogs above the screen, and manages their order.
#pragma once

#include <memory>
#include <string>

#include "host/Modules.h"
#include "tessel/Resources.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

struct DialogOptions {
  DialogMode mode = DialogMode::Camera;
  bool touchClose = true;       // a touch outside the content closes the dialog
  bool withShadow = true;       // dims or blurs everything below
  bool unblockRaycast = false;  // lets touches pass to the objects below
  bool blocksBackKey = false;   // the back key does nothing while this dialog is on top
  // Fixed position in the drawing order. 0 opens the dialog above all dialogs without a fixed position.
  int overlaySortingOrder = 0;
  // Hides the dialog below until this dialog closes. This works only for dialogs with a controller.
  bool hidesDialogBelow = false;
};

class Dialogs {
 public:
  // Opens a dialog. Returns its content, or null if the prefab is missing. The caller can fill the content
  // before it starts in the next frame.
  //
  //   const auto rules = dialogs().showDialog<RulesView>();
  //   rules->initView(season);
  template <std::derived_from<View> V>
  std::shared_ptr<V> showDialog(const DialogOptions& options = {}) {
    return std::dynamic_pointer_cast<V>(
        showDialog(std::string(modules().prefabOf(typeid(V))), options)->content);
  }
  // Returns the frame around the content
  std::shared_ptr<DialogFrame> showDialog(const std::string& path, const DialogOptions& options = {});
  // Blocks all touches during a request, even if the screen changes. The caller must close the dialog.
  std::shared_ptr<DialogFrame> showWaitDialog();
  void showDebugInfo(const Value& value);  // shows any value as nested text, for debugging

  // Returns the highest drawing order on the screen. Ignores dialogs with a fixed order.
  int getCurrentDialogOrder() const;

  bool needDialogCameraBlur() const;  // false on slow devices, which dim the screen instead
  bool blurred() const { return isBlurred_; }

  // The top dialog that accepts touches, or null
  std::shared_ptr<DialogFrame> top() const;
  void closeAll();  // closes dialogs without animations; toasts and dialogs that block the back key stay open

  void updateDialogOrder();

 private:
  bool isBlurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
