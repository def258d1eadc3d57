// Opens dialogs, and blurs the screen behind them.
#pragma once

#include <memory>
#include <string>

#include "host/Modules.h"
#include "tessel/Resources.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

struct DialogOptions {
  DialogMode mode = DialogMode::Camera;
  bool touchClose = true;
  bool withShadow = true;
  bool unblockRaycast = false;  // lets touches through to the objects below
  bool blocksBackKey = false;
  // Fixed drawing order. If 0, the dialog opens above all others that have no fixed order.
  int overlaySortingOrder = 0;
  // Hides the dialog below until this one closes. Works only for dialogs with a controller.
  bool hidesDialogBelow = false;
};

class Dialogs {
 public:
  // Returns the dialog's content, or null if the prefab is missing. Fill it immediately, because its `start`
  // function runs in the next frame:
  //
  //   const auto rules = dialogs().showDialog<RulesView>();
  //   rules->initView(season);
  template <std::derived_from<View> V>
  std::shared_ptr<V> showDialog(const DialogOptions& options = {}) {
    return std::dynamic_pointer_cast<V>(
        showDialog(std::string(modules().prefabOf(typeid(V))), options)->content);
  }
  std::shared_ptr<DialogFrame> showDialog(const std::string& path, const DialogOptions& options = {});
  // Blocks all touches until the caller closes the dialog, even if the screen changes.
  std::shared_ptr<DialogFrame> showWaitDialog();
  void showDebugInfo(const Value& value);

  int getCurrentDialogOrder() const;

  bool needDialogCameraBlur() const;
  bool blurred() const { return isBlurred_; }

  std::shared_ptr<DialogFrame> top() const;
  void closeAll();  // except toasts, and dialogs that block the back key or survive a change of screen

  void updateBlur();

 private:
  bool isBlurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
