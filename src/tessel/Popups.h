// The boxes and toasts that any screen may show. Titles and contents are texts or their keys.
//
//   showToast("can_buy_is_full");
//   showConfirmPop("tips", "comfirm_tips", [this] { sell(); });
//   if (co_await confirmed("tips", "comfirm_tips")) ...      // the same inside a task
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/Node.h"

namespace club {

class DialogFrame;
enum class DialogMode;
enum class DialogType {
  GeneralBox = 1,
  MessageBox = 2
};  // the second one's only button answers the back key
using Then = std::function<void()>;  // may be empty

struct DialogBoxData {
  std::string title, content;
  std::string button1Text, button2Text;  // without a text there is no button
  Then onButton1Clicked, onButton2Clicked;
  bool hideCloseIcon = false;
  double autoCloseTime = 0;  // seconds; 0 waits for the player
  std::string textAlignment;
  double width = 0;  // of the text, in a general box
};

using Box = std::shared_ptr<DialogFrame>;
constexpr DialogMode overlay{};  // the mode unless another is given
constexpr DialogType messageBox = DialogType::MessageBox;

Box showToast(const std::string& message, const Vec2* position = nullptr);

// A touch on a button closes the box, and then its function runs.

// No buttons; closes by itself after a time if one is given.
Box showInfoPop(const std::string& title, const std::string& content, double autoCloseTime = 0,
                DialogMode mode = overlay, DialogType type = messageBox);

// One button, which the player has to touch: "confirm", "retry" or "continue".
Box showAlertPop(const std::string& title, const std::string& content, Then onConfirm = {},
                 DialogMode mode = overlay, DialogType type = messageBox);
Box showAlertAlignmentPop(const std::string& title, const std::string& content, const std::string& alignment,
                          Then onConfirm = {}, DialogMode mode = overlay);
Box showAlertAlignmentAndWidthPop(const std::string& title, const std::string& content, double width,
                                  const std::string& alignment, DialogMode mode = overlay,
                                  bool touchClose = false);
Box showRetryPop(const std::string& title, const std::string& content, Then onRetry,
                 DialogMode mode = overlay, DialogType type = messageBox);
Box showContinuePop(const std::string& title, const std::string& content, Then onContinue,
                    DialogMode mode = overlay, DialogType type = messageBox);

// "cancel" and "confirm"
Box showConfirmPop(const std::string& title, const std::string& content, Then onConfirm, Then onCancel = {},
                   DialogMode mode = overlay, DialogType type = messageBox);

// Above everything else
void showMessageBox(const std::string& title, const std::string& content, Then onConfirm,
                    const std::string& cancelText = "", const std::string& confirmText = "");
void showMessageBoxByTimer(const std::string& title, const std::string& content,
                           const std::string& buttonText, double autoCloseTime, Then onButton = {});

// Some editions ask once more before the player spends something.
bool hasMultipleConfirmation();
void multipleConfirmation(const std::string& title, const std::string& content, Then onConfirm,
                          Then onCancel = {}, DialogMode mode = {}, DialogType type = DialogType::MessageBox);

// The same for tasks, which go on when the box has closed: true if by its button. An order places a box above
// others.
Task<bool> alerted(std::string title, std::string content, int order = 0);
Task<bool> retried(std::string title, std::string content, int order = 0);
Task<bool> confirmed(std::string title, std::string content, int order = 0);
Task<bool> confirmedAgain(std::string title, std::string content);  // true at once where nobody asks twice

}  // namespace club
