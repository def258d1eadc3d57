#include "tessel/SceneStack.h"

#include <algorithm>

#include "core/Device.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "host/Time.h"
#include "libs/Debug.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/PressTimes.h"
#include "tessel/Screen.h"
#include "tessel/control/ScreenTransitions.h"

namespace club {
namespace {

constexpr double lowMemory = 1;  // in gigabytes
constexpr size_t parkedScreens = 5;

bool canParkScreens(const Device& device) {
  const bool isMemoryLow = device.memTotal > 0 && device.memTotal <= lowMemory;
  return device.performanceLevel != PerformanceLevel::Low && !isMemoryLow;
}

bool screenExists(const std::string& path) {
  const bool isRoute =
      std::ranges::count(registeredEntries<RoutePath>(), normalizeModulePath(path), &RoutePath::path) > 0;
  if (modules().find(path) && !isRoute) return true;
  echoError(isRoute ? path + " is a route: pass its constant to `go`" : "there is no screen " + path);
  return false;
}

Task<> backAfter(std::shared_ptr<ScreenTransitions> transitions, Args args, BackOptions options,
                 SceneStack::Loading loading) {
  const auto oldCtrl = scenes().curSceneInfo()->ctrl;
  co_await transitions->leave();
  const SceneInfo* current = scenes().curSceneInfo();
  const bool isStillThere = current && current->ctrl == oldCtrl;
  loading.give(isStillThere ? co_await scenes().back(std::move(args), options) : nullptr);
}

}  // namespace

SceneStack& scenes() { return service<SceneStack>(); }

SceneStack::SceneStack() : maxParkedScreens_(canParkScreens(device()) ? parkedScreens : 0) {
  natevt().reg(native::LowMemory, [](const Args&) -> Value {
    resources().collectGarbageDeep();
    return {};
  });
}

// ---- Opening another screen ----

SceneStack::Loading SceneStack::push(const std::string& path, Args args, When when) {
  return changeScreen(
      when, screenExists(path),
      [this, path = normalizeModulePath(path), args = std::move(args)](OutgoingScreen& oldScreen) {
        pushCurrentScreen();
        oldScreen = leave(ScreenFate::Parked);
        return ScreenToShow{LoadType::Push, path, args};
      });
}

SceneStack::Loading SceneStack::change(const std::string& path, Args args, When when) {
  return changeScreen(
      when, screenExists(path),
      [this, path = normalizeModulePath(path), args = std::move(args)](OutgoingScreen& oldScreen) {
        pushCurrentScreen();
        oldScreen = leave(ScreenFate::Ended);
        clearSceneCache();
        return ScreenToShow{LoadType::Change, path, args};
      });
}

SceneStack::Loading SceneStack::back(Args args, BackOptions options) {
  const bool hasClosedDialog = options.closesDialogInstead && closeTopPushedDialog();
  if (const auto transitions = ScreenTransitions::current();
      !hasClosedDialog && transitions && currentScene_ && !ctrlStack_.empty()) {
    const Loading loading;
    options.closesDialogInstead = false;
    launch(backAfter(transitions, std::move(args), options, loading));
    return loading;
  }
  return changeScreen(
      options.when, !hasClosedDialog,
      [this, args = std::move(args), options](OutgoingScreen& oldScreen) -> std::optional<ScreenToShow> {
        if (ctrlStack_.empty()) return {};
        CtrlStackEntry entry = std::move(ctrlStack_.back());
        ctrlStack_.pop_back();
        oldScreen = leave(options.callsOnExitScene ? ScreenFate::Ended : ScreenFate::EndedSilently);
        if (!args.empty()) {
          entry.args = args;
          entry.savedState = {};
        }
        return ScreenToShow{LoadType::Pop,    entry.path,   entry.args,
                            entry.savedState, entry.parked, entry.dialogs};
      });
}

// ---- Dialogs ----

SceneStack::Loading SceneStack::pushDialog(const std::string& path, Args args, When when) {
  const Loading opened;
  const auto open = [this, path, args = std::move(args), opened] {
    opened.give(screenExists(path) && currentScene_
                    ? openDialog(LoadType::Push, {.path = normalizeModulePath(path), .args = args})
                    : nullptr);
    updateDialogVisibility();
  };
  if (when == When::Now)
    open();
  else
    runAtFrameEnd(open);
  return opened;
}

std::shared_ptr<DialogFrame> SceneStack::topPushedDialog() const {
  if (!currentScene_ || currentScene_->dialogs.empty()) return nullptr;
  return std::ranges::max_element(
             currentScene_->dialogs, {},
             [](const DialogInfo& dialog) { return dialog.frame->canvas->drawingOrder(); })
      ->frame;
}

bool SceneStack::closeTopPushedDialog() {
  const auto top = topPushedDialog();
  if (top) top->closeDialog();
  return top != nullptr;
}

void SceneStack::onDialogClosed(const DialogFrame& frame) {
  if (currentScene_)
    std::erase_if(currentScene_->dialogs,
                  [&](const DialogInfo& dialog) { return dialog.frame.get() == &frame; });
  if (!frame.isWaitDialog && !frame.letsTouchesThrough)
    backKeyAllowedAt_ = hostTime().realTime + doublePressTime;
  dialogs().updateBlur();
  updateDialogVisibility();
}

void SceneStack::removeCurrentSceneDialogsInfo() {
  if (currentScene_) currentScene_->dialogs.clear();
}

SceneStack::Ctrl SceneStack::getTopCtrl() const {
  if (!currentScene_) return nullptr;
  return currentScene_->dialogs.empty() ? currentScene_->ctrl : currentScene_->dialogs.back().ctrl;
}

const BaseCtrl* findOpenDialog(std::string_view path) {
  const SceneInfo* const screen = scenes().curSceneInfo();
  if (!screen) return nullptr;
  const auto dialog = std::ranges::find(screen->dialogs, path, &DialogInfo::path);
  return dialog == screen->dialogs.end() ? nullptr : dialog->ctrl.get();
}

// ---- The back key ----

bool SceneStack::goBackInDialog() {
  const auto top = dialogs().topDialog();
  if (!top) return false;
  if (!top->isWaitDialog) top->back();
  backKeyAllowedAt_ = hostTime().realTime + doublePressTime;
  return true;
}

bool SceneStack::goBackOneStep() {
  if (clickGate().isLocked() || goBackInDialog() || hostTime().realTime < backKeyAllowedAt_) return true;
  if (currentScene_ && currentScene_->ctrl && currentScene_->ctrl->boundView() &&
      currentScene_->ctrl->onBack())
    return true;
  if (ctrlStack_.empty()) return false;
  // Unlike a back button, the back key doesn't call `onExitScene`. This is intended.
  back({}, {.callsOnExitScene = false, .when = When::Now});
  return true;
}

// ---- Scenes without a controller ----

SceneStack::Loading SceneStack::loadScene(const std::string& path, When when) {
  const Loading loading;
  if (when == When::OverSeveralFrames) {
    pushCurrentScreen();
    launch([path, loading, oldScreen = leave(ScreenFate::Parked)]() mutable -> Task<> {
      co_await waitForEndOfFrame();
      co_await resources().loadResAsync(path);
      resources().instantiate(path);
      oldScreen.finish();
      loading.give(nullptr);
    });
    return loading;
  }
  const auto load = [this, path, loading] {
    parkCurrentScreen();
    resources().instantiate(path);
    loading.give(nullptr);
  };
  if (when == When::Now)
    load();
  else
    runAtFrameEnd(load);
  return loading;
}

void SceneStack::parkCurrentScreen() {
  pushCurrentScreen();
  leave(ScreenFate::Parked).finish();
}

// ---- Parked screens ----

void SceneStack::removeFromBackStack(const std::string& path) {
  std::erase_if(ctrlStack_, [&](CtrlStackEntry& entry) {
    const bool isRemoved = entry.path == normalizeModulePath(path);
    if (isRemoved) entry.destroyParkedScreens();
    return isRemoved;
  });
}

void SceneStack::clearCtrlStack() {
  clearSceneCache();
  ctrlStack_.clear();
}

void SceneStack::clearSceneCache() {
  for (CtrlStackEntry& entry : ctrlStack_) entry.destroyParkedScreens();
}

}  // namespace club
