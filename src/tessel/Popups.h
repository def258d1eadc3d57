// Message boxes and toasts (short notices). They translate their texts:
//
//   showToast("can_buy_is_full");
//   showAlertPop("tips", "functionNotOpen");
//   if (co_await askToConfirm("tips", "comfirm_tips")) buy();
#pragma once

#include <memory>
#include <string>

#include "host/Task.h"
#include "tessel/Dialogs.h"

namespace club {

// If a `MessageBox` has only one button, the back key presses it.
enum class DialogType { GeneralBox = 1, MessageBox = 2 };

struct DialogBoxData {
  std::string title, content;
  std::string button1Text = {}, button2Text = {};
  int cancelButton = 0;  // 1, 2, or 0 if neither button only closes the box
  NextStep onButton1Clicked = {}, onButton2Clicked = {};
  bool hideCloseIcon = false;
  double autoCloseTime = 0;
  std::string textAlignment = {};
  double width = 0;
  DialogType type = DialogType::MessageBox;
};

using Box = std::shared_ptr<DialogFrame>;

inline constexpr int aboveDialogsOrder = 10000, topmostOrder = 20010;

inline constexpr DialogOptions defaultBoxOptions{.mode = DialogMode::Overlay, .closesOnOutsideTouch = false};
Box showBox(DialogBoxData data, const DialogOptions& options = defaultBoxOptions);

Box showToast(const std::string& message, const Vec2* position = nullptr);

Box showAlertPop(const std::string& title, const std::string& content, NextStep onConfirm = {});
Box showConfirmPop(const std::string& title, const std::string& content, NextStep onConfirm = {},
                   NextStep onCancel = {});

// These tasks wait for the player's answer, and return true for "confirm" or "retry".
Task<bool> showAlert(std::string title, std::string content, int order = 0);
Task<bool> askToRetry(std::string title, std::string content, int order = 0);
Task<bool> askToConfirm(std::string title, std::string content, int order = 0);
// In most editions, this returns true without asking.
Task<bool> confirmExpenseAgainIfRequired(std::string title, std::string content);

}  // namespace club
