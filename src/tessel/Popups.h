// Boxes and toasts that any screen may show. Titles, contents and buttons accept texts or their keys.
//
//   showToast("can_buy_is_full");
//   if (co_await confirmed("tips", "comfirm_tips")) ...  // in a task: true if the player confirmed
//   showAlertPop("tips", "functionNotOpen");             // if no task waits for the player's answer
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/Task.h"
#include "tessel/Dialogs.h"

namespace club {

// If a `MessageBox` has only one button, the back key presses this button.
enum class DialogType { GeneralBox = 1, MessageBox = 2 };

struct DialogBoxData {
  std::string title, content;
  std::string button1Text = {}, button2Text = {};     // a button without a text is hidden
  Then onButton1Clicked = {}, onButton2Clicked = {};  // called when the button closes the box
  bool hideCloseIcon = false;
  double autoCloseTime = 0;  // in seconds; 0 means that only the player closes the box
  std::string textAlignment = {};
  double width = 0;  // width of the text; 0 for the default width
  DialogType type = DialogType::MessageBox;
};

using Box = std::shared_ptr<DialogFrame>;

// Fixed drawing orders for boxes: above all screens and other dialogs, and above everything
inline constexpr int aboveScreensOrder = 10000, topmostOrder = 20010;

// Boxes open above all screens and their dialogs, and a touch outside doesn't close them.
inline constexpr DialogOptions defaultBoxOptions{.mode = DialogMode::Overlay, .touchClose = false};
Box showBox(DialogBoxData data, const DialogOptions& options = defaultBoxOptions);

Box showToast(const std::string& message, const Vec2* position = nullptr);

// A box with one button
Box showAlertPop(const std::string& title, const std::string& content, Then onConfirm = {});
// A box with the buttons "cancel" and "confirm"
Box showConfirmPop(const std::string& title, const std::string& content, Then onConfirm, Then onCancel = {});

// Boxes for tasks. Each function waits until the box has closed, and returns true if the player pressed
// "confirm" or "retry". A box with a higher `order` is above the others.
Task<bool> showAlert(std::string title, std::string content, int order = 0);
Task<bool> retried(std::string title, std::string content, int order = 0);
Task<bool> confirmed(std::string title, std::string content, int order = 0);
// In some editions, asks the player to confirm an expense a second time. Returns true immediately in all
// other editions.
Task<bool> confirmExpenseAgain(std::string title, std::string content);

}  // namespace club
