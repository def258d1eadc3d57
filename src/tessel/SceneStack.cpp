#include "tessel/SceneStack.h"

#include <algorithm>
#include <limits>

#include "core/Device.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "libs/Debug.h"
#include "tessel/BaseCtrl.h"

namespace club {
namespace {

constexpr int lowLevel = 25, middleLevel = 50, highLevel = 75;
constexpr double lowMemory = 1;
constexpr size_t parkedScreens = 5;

int perfLevelOf(const Device& device) {
  const bool scarce = device.memTotal > 0 && device.memTotal <= lowMemory;
  if (device.level == DeviceLevel::Low || scarce) return lowLevel;
  return device.level == DeviceLevel::Middle ? middleLevel : highLevel;
}

void atEndOfFrame(std::function<void()> act) {
  start([act = std::move(act)]() -> Task<> {
    co_await waitForEndOfFrame();
    act();
  });
}

bool known(const std::string& path) {
  if (modules().find(path)) return true;
  echoError("there is no screen " + path);
  return false;
}

size_t atLeastOne(double most) { return most >= 1 ? static_cast<size_t>(most) : 1; }

}  // namespace

SceneStack& res() { return service<SceneStack>(); }

SceneStack::SceneStack() : perfLevel_(perfLevelOf(device())), ctrlStackMax_(std::numeric_limits<int>::max()) {
  parked_.most = perfLevel_ < middleLevel ? 0 : parkedScreens;
  natevt().reg("LowMemory", [this](const Args&) -> Value {
    collectGarbageDeep();
    return {};
  });
}

// Dialogs

void SceneStack::pushDialog(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { pushDialogImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::pushDialogImmediate(const std::string& path, Args args) {
  if (!known(path) || !current_) return nullptr;
  return openCtrlDialog(LoadType::Push, modulePath(path), std::move(args), 0);
}

SceneStack::Ctrl SceneStack::showCtrl(const std::string& path, Args args) {
  if (!known(path)) return nullptr;
  const Ctrl ctrl = modules().make<BaseCtrl>(path);
  const auto frame = showDialog(ctrl->viewPath, ctrl->dialogStatus.options());
  frame->ctrl = ctrl;
  ctrl->bind(std::dynamic_pointer_cast<View>(frame->content));
  if (ctrl->boundView()) ctrl->open(LoadType::None, std::move(args));
  return ctrl;
}

bool SceneStack::closeTopDialog() {
  if (!current_ || current_->dialogs.empty()) return false;
  const auto top = std::ranges::max_element(current_->dialogs, {},
                                            [](const DialogInfo& dialog) { return dialog.frame->order(); });
  std::shared_ptr<DialogFrame>(top->frame)->closeDialog();
  return true;
}

void SceneStack::dialogClosed(const DialogFrame& frame) {
  if (current_)
    std::erase_if(current_->dialogs, [&](const DialogInfo& dialog) { return dialog.frame.get() == &frame; });
  arrangeDialogs();
}

void SceneStack::removeCurrentSceneDialogsInfo() {
  if (current_) current_->dialogs.clear();
}

// Change

void SceneStack::changeScene(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { changeSceneImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::changeSceneImmediate(const std::string& path, Args args) {
  if (!known(path)) return nullptr;
  stack();
  leave(Fate::Ended).finish();
  clearSceneCache();
  return show({LoadType::Change, modulePath(path), std::move(args)});
}

SceneStack::Loading SceneStack::changeSceneAsync(const std::string& path, Args args) {
  if (!known(path)) return nothing();
  stack();
  Leaving leaving = leave(Fate::Ended);
  clearSceneCache();
  return showOverFrames({LoadType::Change, modulePath(path), std::move(args)}, std::move(leaving));
}

// Push

void SceneStack::pushScene(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { pushSceneImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::pushSceneImmediate(const std::string& path, Args args) {
  if (!known(path)) return nullptr;
  stack();
  leave(Fate::Parked).finish();
  return show({LoadType::Push, modulePath(path), std::move(args)});
}

SceneStack::Loading SceneStack::pushSceneAsync(const std::string& path, Args args) {
  if (!known(path)) return nothing();
  stack();
  return showOverFrames({LoadType::Push, modulePath(path), std::move(args)}, leave(Fate::Parked));
}

// Pop

std::optional<SceneStack::Showing> SceneStack::last(Args args) {
  if (ctrlStack_.empty()) return {};
  CtrlStackEntry entry = std::move(ctrlStack_.back());
  ctrlStack_.pop_back();
  return Showing{LoadType::Pop, entry.path, args.empty() ? entry.args : args, entry.dialogs};
}

void SceneStack::popScene(Args args) {
  if (!closeTopDialog()) popSceneWithCurrentScene(std::move(args));
}
SceneStack::Ctrl SceneStack::popSceneImmediate(Args args) {
  return closeTopDialog() ? nullptr : popSceneWithCurrentSceneImmediate(std::move(args));
}
SceneStack::Loading SceneStack::popSceneAsync(Args args) {
  return closeTopDialog() ? nothing() : popSceneWithCurrentSceneAsync(std::move(args));
}

void SceneStack::popSceneWithCurrentScene(Args args) {
  atEndOfFrame([this, args] { popSceneWithCurrentSceneImmediate(args); });
}
SceneStack::Ctrl SceneStack::popSceneWithCurrentSceneImmediate(Args args) {
  return back(std::move(args), Fate::Parked);
}
SceneStack::Loading SceneStack::popSceneWithCurrentSceneAsync(Args args) {
  return backOverFrames(std::move(args), Fate::Parked);
}

void SceneStack::popSceneWithoutCurrent(Args args) {
  atEndOfFrame([this, args] { popSceneWithoutCurrentImmediate(args); });
}
SceneStack::Ctrl SceneStack::popSceneWithoutCurrentImmediate(Args args) {
  return back(std::move(args), Fate::Dropped);
}
SceneStack::Loading SceneStack::popSceneWithoutCurrentAsync(Args args) {
  return backOverFrames(std::move(args), Fate::Dropped);
}

SceneStack::Ctrl SceneStack::back(Args args, Fate fate) {
  auto screen = last(std::move(args));
  if (!screen) return nullptr;
  leave(fate).finish();
  return show(std::move(*screen));
}

SceneStack::Loading SceneStack::backOverFrames(Args args, Fate fate) {
  auto screen = last(std::move(args));
  return screen ? showOverFrames(std::move(*screen), leave(fate)) : nothing();
}

SceneStack::Loading SceneStack::nothing() {
  const Loading none;
  none.give(nullptr);
  return none;
}

bool SceneStack::commonOnBackDialog() { return backToDialog() || closeTopDialog(); }
bool SceneStack::commonOnBack() { return commonOnBackDialog() || popSceneWithoutCurrentImmediate(); }

// Scenes without a controller

void SceneStack::loadScene(const std::string& path) {
  atEndOfFrame([this, path] { loadSceneImmediate(path); });
}

std::shared_ptr<Node> SceneStack::loadSceneImmediate(const std::string& path) {
  cacheHandle();
  return instantiate(path);
}

SceneStack::Loading SceneStack::loadSceneAsync(const std::string& path) {
  const Loading loading;
  stack();
  start([this, path, loading, leaving = leave(Fate::Parked)]() mutable -> Task<> {
    co_await waitForEndOfFrame();
    co_await loadResAsync(path);
    instantiate(path);
    leaving.finish();
    loading.give(nullptr);
  });
  return loading;
}

void SceneStack::cacheHandle() {
  stack();
  leave(Fate::Parked).finish();
}

// What is kept

SceneStack::Ctrl SceneStack::getTopCtrl() const {
  if (!current_) return nullptr;
  return current_->dialogs.empty() ? current_->ctrl : current_->dialogs.back().ctrl;
}

void SceneStack::removeLastSceneData() {
  if (!ctrlStack_.empty()) ctrlStack_.pop_back();
}

void SceneStack::setCtrlStackMax(double most) { ctrlStackMax_ = atLeastOne(most); }
void SceneStack::setSceneCacheMax(double most) { parked_.most = atLeastOne(most); }

}  // namespace club
