#include "tessel/Popups.h"

#include "core/Edition.h"
#include "core/Lang.h"
#include "tessel/dialog/Boxes.h"
#include "tessel/dialog/Toast.h"

namespace club {
namespace {

Box showDialogOf(const std::type_info& view, const DialogOptions& options) {
  return dialogs().showDialog(std::string(modules().prefabOf(view)), options);
}

}  // namespace

Box showToast(const std::string& message, const Vec2* position) {
  constexpr DialogOptions options{.mode = DialogMode::Overlay,
                                  .closesOnOutsideTouch = false,
                                  .withShadow = false,
                                  .letsTouchesThrough = true};
  const auto frame = showDialogOf(typeid(ToastPageView), options);
  resources().keepAcrossScenes(*frame);
  if (const auto toast = std::dynamic_pointer_cast<ToastPageView>(frame->content))
    toast->initView(trans(message), position);
  return frame;
}

Box showBox(DialogBoxData data, const DialogOptions& options) {
  for (std::string* text : {&data.title, &data.content, &data.button1Text, &data.button2Text})
    *text = trans(*text);
  const auto frame =
      showDialogOf(data.type == DialogType::GeneralBox ? typeid(GeneralBox) : typeid(MessageBox), options);
  if (const auto box = std::dynamic_pointer_cast<GeneralBox>(frame->content)) box->initView(std::move(data));
  return frame;
}

Box showAlertPop(const std::string& title, const std::string& content, NextStep onConfirm) {
  return showBox({.title = title,
                  .content = content,
                  .button2Text = "confirm",
                  .onButton2Clicked = std::move(onConfirm),
                  .hideCloseIcon = true});
}

Box showConfirmPop(const std::string& title, const std::string& content, NextStep onConfirm,
                   NextStep onCancel) {
  return showBox({.title = title,
                  .content = content,
                  .button1Text = "cancel",
                  .button2Text = "confirm",
                  .cancelButton = 1,
                  .onButton1Clicked = std::move(onCancel),
                  .onButton2Clicked = std::move(onConfirm),
                  .hideCloseIcon = true});
}

// ---- For tasks ----

// Returns true if the player presses `button`. An `order` of 0 is automatic.
static Task<bool> waitForButton(int button, Box box, int order) {
  if (order != 0) box->canvas->order = order;
  co_return co_await waitForAnswer(box) == button;
}

Task<bool> showAlert(std::string title, std::string content, int order) {
  co_return co_await waitForButton(2, showAlertPop(title, content), order);
}

Task<bool> askToRetry(std::string title, std::string content, int order) {
  const Box box =
      showBox({.title = title, .content = content, .button1Text = "retry", .hideCloseIcon = true});
  // The player must be able to retry even after the screen has changed.
  resources().keepUntilRestart(*box);
  co_return co_await waitForButton(1, box, order);
}

Task<bool> askToConfirm(std::string title, std::string content, int order) {
  co_return co_await waitForButton(2, showConfirmPop(title, content), order);
}

Task<bool> confirmExpenseAgainIfRequired(std::string title, std::string content) {
  if (!Edition().confirmsPaymentsTwice) co_return true;
  co_return co_await askToConfirm(std::move(title), std::move(content));
}

}  // namespace club
