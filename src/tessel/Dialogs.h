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
  bool closesOnOutsideTouch = true;
  bool withShadow = true;
  bool letsTouchesThrough = false;  // to the objects below
  bool isWaitDialog = false;
  int overlaySortingOrder = 0;    // 0 means automatic
  bool hidesDialogBelow = false;  // works only for dialogs with a controller
};

class Dialogs {
 public:
  // Returns the dialog's content, or null if the prefab is missing:
  //
  //   const auto rules = dialogs().showDialog<RulesView>();
  //   rules->initView(season);
  template <std::derived_from<View> V>
  std::shared_ptr<V> showDialog(const DialogOptions& options = {}) {
    return std::dynamic_pointer_cast<V>(
        showDialog(std::string(modules().prefabOf(typeid(V))), options)->content);
  }
  std::shared_ptr<DialogFrame> showDialog(const std::string& path, const DialogOptions& options = {});
  // Blocks the player's touches until the caller closes the dialog.
  std::shared_ptr<DialogFrame> showWaitDialog();
  void showDebugInfo(const Value& value);

  int getCurrentDialogOrder() const;

  bool canBlurScreen() const;
  bool isScreenBlurred() const { return isScreenBlurred_; }

  std::shared_ptr<DialogFrame> topDialog() const;
  void closeScreenDialogs();  // except toasts, wait dialogs and dialogs that outlive the screen

  void updateBlur();

 private:
  bool isScreenBlurred_ = false;
};

Dialogs& dialogs();

}  // namespace club
