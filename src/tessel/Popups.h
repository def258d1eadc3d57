// The boxes and toasts that any screen may show. Titles, texts and buttons are texts or their keys.
//
//   showToast("can_buy_is_full");
//   if (co_await confirmed("tips", "comfirm_tips")) ...  // in a task: whether he has confirmed
//   showAlertPop("tips", "functionNotOpen");             // where nobody waits
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/Task.h"
#include "tessel/Dialogs.h"

namespace club {

enum class DialogType {
  GeneralBox = 1,
  MessageBox = 2
};  // the second one's only button answers the back key

struct DialogBoxData {
  std::string title, content;
  std::string button1Text = {}, button2Text = {};     // without a text there is no button
  Then onButton1Clicked = {}, onButton2Clicked = {};  // run once the box has closed
  bool hideCloseIcon = false;
  double autoCloseTime = 0;  // seconds; 0 waits for the player
  std::string textAlignment = {};
  double width = 0;  // of the text, in a general box
  DialogType type = DialogType::MessageBox;
};

using Box = std::shared_ptr<DialogFrame>;

// Orders for a box that must not lie below others
inline constexpr int aboveScreensOrder = 10000, topmostOrder = 20010;

// Over everything else, and not closed by a touch beside it
inline constexpr DialogOptions defaultBoxOptions{.mode = DialogMode::Overlay, .touchClose = false};
Box showBox(DialogBoxData data, const DialogOptions& options = defaultBoxOptions);

Box showToast(const std::string& message, const Vec2* position = nullptr);

// One button, which the player has to touch
Box showAlertPop(const std::string& title, const std::string& content, Then onConfirm = {});
// "cancel" and "confirm"
Box showConfirmPop(const std::string& title, const std::string& content, Then onConfirm, Then onCancel = {});

// The same for tasks, which go on when the box has closed: true if by its button. An order places a box above
// others.
Task<bool> showAlert(std::string title, std::string content, int order = 0);
Task<bool> retried(std::string title, std::string content, int order = 0);
Task<bool> confirmed(std::string title, std::string content, int order = 0);
// Some editions ask once more before the player spends something: true at once where nobody does.
Task<bool> confirmTwice(std::string title, std::string content);

}  // namespace club
