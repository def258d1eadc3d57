#include "tessel/Popups.h"

#include "core/Config.h"
#include "core/Lang.h"
#include "tessel/SceneStack.h"
#include "tessel/dialog/Boxes.h"
#include "tessel/dialog/Toast.h"

namespace club {
namespace {

constexpr const char* messageBoxPrefab = "Assets/MorvaneRes/Game/UI/Control/Dialog/MessageBox.prefab";
constexpr const char* generalBoxPrefab = "Assets/MorvaneRes/Game/UI/Control/Dialog/GeneralBox.prefab";
constexpr const char* toastPrefab = "Assets/MorvaneRes/Game/UI/Control/Dialog/Toast.prefab";
constexpr int aboveAll = 10000;
constexpr const char* editionsThatAskTwice[] = {"lang_kr"};

Box show(DialogType type, DialogOptions options, DialogBoxData data) {
  options.withShadow = true;
  data.title = trans(data.title);
  data.content = trans(data.content);
  const auto frame =
      dialogs().showDialog(type == DialogType::GeneralBox ? generalBoxPrefab : messageBoxPrefab, options);
  if (const auto box = std::dynamic_pointer_cast<GeneralBox>(frame->content)) box->initData(std::move(data));
  return frame;
}

std::string orTrans(const std::string& text, const char* key) { return text.empty() ? trans(key) : text; }

}  // namespace

// Toasts

Box showToast(const std::string& message, const Vec2* position) {
  const auto frame = dialogs().openDialog(toastPrefab, {.unblockRaycast = true});  // not for the back key
  resources().keepAcrossScenes(*frame);  // it often tells of what the player has just left
  if (const auto toast = std::dynamic_pointer_cast<ToastPageView>(frame->content))
    toast->initView(trans(message), position);
  return frame;
}

// Boxes

Box showInfoPop(const std::string& title, const std::string& content, double autoCloseTime, DialogMode mode,
                DialogType type) {
  return show(type, {.mode = mode, .touchClose = true},
              {.title = title, .content = content, .autoCloseTime = autoCloseTime});
}

Box showAlertPop(const std::string& title, const std::string& content, Then onConfirm, DialogMode mode,
                 DialogType type) {
  return show(type, {.mode = mode},
              {.title = title,
               .content = content,
               .button2Text = trans("confirm"),
               .onButton2Clicked = std::move(onConfirm),
               .hideCloseIcon = true});
}

Box showAlertAlignmentPop(const std::string& title, const std::string& content, const std::string& alignment,
                          Then onConfirm, DialogMode mode) {
  return show(messageBox, {.mode = mode},
              {.title = title,
               .content = content,
               .button2Text = trans("confirm"),
               .onButton2Clicked = std::move(onConfirm),
               .hideCloseIcon = true,
               .textAlignment = alignment});
}

Box showAlertAlignmentAndWidthPop(const std::string& title, const std::string& content, double width,
                                  const std::string& alignment, DialogMode mode, bool touchClose) {
  return show(DialogType::GeneralBox, {.mode = mode, .touchClose = touchClose},
              {.title = title,
               .content = content,
               .button2Text = trans("confirm"),
               .textAlignment = alignment,
               .width = width});
}

Box showRetryPop(const std::string& title, const std::string& content, Then onRetry, DialogMode mode,
                 DialogType type) {
  return show(type, {.mode = mode},
              {.title = title,
               .content = content,
               .button1Text = trans("retry"),
               .onButton1Clicked = std::move(onRetry),
               .hideCloseIcon = true});
}

Box showContinuePop(const std::string& title, const std::string& content, Then onContinue, DialogMode mode,
                    DialogType type) {
  return show(type, {.mode = mode},
              {.title = title,
               .content = content,
               .button1Text = trans("continue"),
               .onButton1Clicked = std::move(onContinue),
               .hideCloseIcon = true});
}

Box showConfirmPop(const std::string& title, const std::string& content, Then onConfirm, Then onCancel,
                   DialogMode mode, DialogType type) {
  return show(type, {.mode = mode},
              {.title = title,
               .content = content,
               .button1Text = trans("cancel"),
               .button2Text = trans("confirm"),
               .onButton1Clicked = std::move(onCancel),
               .onButton2Clicked = std::move(onConfirm),
               .hideCloseIcon = true});
}

// Above everything

void showMessageBox(const std::string& title, const std::string& content, Then onConfirm,
                    const std::string& cancelText, const std::string& confirmText) {
  show(messageBox, {.touchClose = true, .overlaySortingOrder = aboveAll},
       {.title = title,
        .content = content,
        .button1Text = orTrans(cancelText, "cancel"),
        .button2Text = orTrans(confirmText, "confirm"),
        .onButton2Clicked = std::move(onConfirm)});
}

void showMessageBoxByTimer(const std::string& title, const std::string& content,
                           const std::string& buttonText, double autoCloseTime, Then onButton) {
  show(messageBox, {.touchClose = true, .overlaySortingOrder = aboveAll},
       {.title = title,
        .content = content,
        .button1Text = orTrans(buttonText, "confirm"),
        .onButton1Clicked = std::move(onButton),
        .autoCloseTime = autoCloseTime});
}

// Asking twice

bool hasMultipleConfirmation() {
  for (const char* flag : editionsThatAskTwice)
    if (edition(flag)) return true;
  return false;
}

void multipleConfirmation(const std::string& title, const std::string& content, Then onConfirm, Then onCancel,
                          DialogMode mode, DialogType type) {
  if (hasMultipleConfirmation())
    showConfirmPop(title, content, std::move(onConfirm), std::move(onCancel), mode, type);
  else if (onConfirm)
    onConfirm();
}

// For tasks

namespace {

using Answered = Answer<bool>;

Then yes(const Answered& answer) {
  return [answer] { answer.give(true); };
}

// However else the box goes, the task goes on.
Answered orNo(const Answered& answer, const Box& box, int order) {
  if (order) box->canvas->order = order;
  box->whenGone = [answer](const Value&) { answer.give(false); };
  return answer;
}

}  // namespace

Task<bool> alerted(std::string title, std::string content, int order) {
  const Answered answer;
  co_return co_await orNo(answer, showAlertPop(title, content, yes(answer)), order);
}

Task<bool> retried(std::string title, std::string content, int order) {
  const Answered answer;
  co_return co_await orNo(answer, showRetryPop(title, content, yes(answer)), order);
}

Task<bool> confirmed(std::string title, std::string content, int order) {
  const Answered answer;
  co_return co_await orNo(answer, showConfirmPop(title, content, yes(answer)), order);
}

Task<bool> confirmedAgain(std::string title, std::string content) {
  if (!hasMultipleConfirmation()) co_return true;
  co_return co_await confirmed(std::move(title), std::move(content));
}

}  // namespace club
