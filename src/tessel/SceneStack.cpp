#include "tessel/SceneStack.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/Device.h"
#include "core/Store.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

constexpr int lowLevel = 25, middleLevel = 50, highLevel = 75;
constexpr double lowMemory = 1;
constexpr size_t parkedScreens = 5;
constexpr std::string_view sceneFile = ".tessel";
constexpr const char* newScene = "MainManager";  // where the root of a scene file announces itself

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

bool isClosing(const DialogInfo& dialog) {
  const auto view = std::dynamic_pointer_cast<DialogView>(dialog.frame->content);
  return dialog.frame->dying() || (view && view->closing());
}

size_t atLeastOne(double most) { return most >= 1 ? static_cast<size_t>(most) : 1; }

// Containers

using Objects = std::vector<std::shared_ptr<Node>>;

std::shared_ptr<Node> pack(Objects objects) {
  const auto container = make<Node>();
  container->name = "parked";
  container->keep = Keep::UntilDestroyAll;
  stage().root().add(container);
  for (const auto& object : objects)
    if (object->keep == Keep::No && !object->dying()) object->moveTo(*container);
  return container;
}

void unpack(Node& container) {
  const Objects objects = container.children();
  for (const auto& object : objects) object->moveTo(stage().root());
  container.destroyNow();
}

// Views

Task<std::shared_ptr<Node>> loadView(std::string path, bool overFrames) {
  if (overFrames) co_await res().LoadResAsync(path);
  if (!path.ends_with(sceneFile)) co_return res().Instantiate(path);
  stage().destroyAll(Keep::No);
  std::shared_ptr<Node> view = res().Instantiate(path);
  if (!view) co_return nullptr;
  do {
    view = cache().removeGlobalTempData(newScene).as<Node>();
    co_await waitForNextEndOfFrame();
  } while (!view);
  co_return view;
}

}  // namespace

SceneStack& res() { return service<SceneStack>(); }

SceneStack::SceneStack()
    : perfLevel_(perfLevelOf(device())),
      ctrlStackMax_(std::numeric_limits<int>::max()),
      sceneCacheMax_(perfLevel_ < middleLevel ? 0 : parkedScreens) {
  natevt().reg("LowMemory", [this](const Args&) -> Value {
    CollectGarbageDeep();
    return {};
  });
}

// Leaving a screen

void SceneStack::stack() {
  if (!current_ || !current_->ctrl) return;
  CtrlStackEntry entry{current_->path, current_->ctrl->status(), {}};
  for (const DialogInfo& dialog : current_->dialogs)
    if (!isClosing(dialog))
      entry.dialogs.push_back({dialog.path, dialog.ctrl->status(), dialog.frame->order()});
  if (ctrlStack_.size() < ctrlStackMax_) ctrlStack_.push_back(std::move(entry));
}

SceneStack::Leaving SceneStack::leave(Fate fate) {
  Leaving leaving{.scene = std::exchange(current_, nullptr)};
  leaving.ends = fate != Fate::Parked || !leaving.scene;
  const std::vector<DialogInfo> dialogs = leaving.scene ? leaving.scene->dialogs : std::vector<DialogInfo>();
  for (const DialogInfo& dialog : dialogs) {
    dialog.frame->releaseOrder();
    leaving.containers.push_back(pack({dialog.frame}));
  }
  leaving.containers.push_back(pack(stage().root().children()));
  arrangeDialogs();
  if (!leaving.scene || fate == Fate::Dropped) return leaving;

  const SceneInfo& scene = *leaving.scene;
  if (fate == Fate::Parked) park(scene.path, {leaving.containers.back(), scene.view, scene.ctrl, nullptr});
  if (scene.ctrl) scene.ctrl->leave();
  for (size_t i = 0; i < dialogs.size(); ++i) {
    const auto& [path, ctrl, frame] = dialogs[i];
    if (fate == Fate::Parked) park(path, {leaving.containers[i], frame->content, ctrl, frame});
    ctrl->leave();
  }
  return leaving;
}

void SceneStack::Leaving::finish() {
  for (const auto& container : containers) {
    container->hide();
    if (ends) container->destroy();
  }
  stage().outliveFrame(std::exchange(scene, nullptr));
}

void SceneStack::park(const std::string& path, Parked parked) {
  const auto earlier = sceneCache_.find(path);
  const bool taken = earlier != sceneCache_.end() && earlier->second.usable();
  if (taken || !parked.usable()) return parked.container->destroy();  // nobody would ever show it again
  parked.used = ++uses_;
  sceneCache_[path] = std::move(parked);
  trimCache();
}

void SceneStack::trimCache() {
  while (sceneCache_.size() > sceneCacheMax_) {
    const auto oldest =
        std::ranges::min_element(sceneCache_, {}, [](const auto& entry) { return entry.second.used; });
    oldest->second.container->destroy();
    stage().outliveFrame(oldest->second.ctrl);
    sceneCache_.erase(oldest);
  }
}

std::optional<SceneStack::Parked> SceneStack::unpark(const std::string& path) {
  const auto found = sceneCache_.find(path);
  if (found == sceneCache_.end()) return {};
  Parked parked = std::move(found->second);
  sceneCache_.erase(found);
  if (!parked.usable()) return {};
  unpack(*parked.container);
  return parked;
}

// Showing a screen

SceneStack::Ctrl SceneStack::show(Showing what) {
  clickGate().passed();
  current_ = std::make_shared<SceneInfo>(what.path);
  if (!restore(what)) start(build(std::move(what), {}, {}, false));
  return current_ ? current_->ctrl : nullptr;
}

SceneStack::Loading SceneStack::showOverFrames(Showing what, Leaving leaving) {
  const Loading loading;
  clickGate().shut();
  current_ = std::make_shared<SceneInfo>(what.path);
  if (restore(what)) {
    leaving.finish();
    clickGate().passed();
    loading.give(current_->ctrl);
  } else {
    start(build(std::move(what), std::move(leaving), loading, true));
  }
  return loading;
}

bool SceneStack::restore(const Showing& what) {
  const auto parked = unpark(what.path);
  if (!parked) return false;
  const auto scene = current_;
  scene->view = parked->view;
  scene->ctrl = parked->ctrl;
  scene->ctrl->open(what.how, what.args);
  if (current_ == scene) reopenDialogs(what);  // it may have moved on already
  scene->ctrl->OnLoadComplete();
  return true;
}

Task<> SceneStack::build(Showing what, Leaving leaving, Loading loading, bool overFrames) {
  const auto scene = current_;
  if (overFrames) co_await waitForEndOfFrame();
  const Ctrl ctrl = modules().make<BaseCtrl>(what.path);
  if (!overFrames) scene->ctrl = ctrl;
  ctrl->open(what.how, what.args);
  const auto view = co_await loadView(ctrl->viewPath, overFrames);
  leaving.finish();

  if (current_ != scene) {  // another screen was asked for meanwhile
    if (view) view->destroy();
    loading.give(nullptr);
    co_return;
  }
  if (view) scene->ctrl = ctrl;
  scene->view = view;
  ctrl->bind(std::dynamic_pointer_cast<View>(view));
  reopenDialogs(what);
  if (view) ctrl->OnLoadComplete();
  if (overFrames) clickGate().passed();
  loading.give(scene->ctrl);
}

// Dialogs

void SceneStack::reopenDialogs(const Showing& what) {
  auto dialogs = what.dialogs;
  std::ranges::sort(dialogs, {}, &CtrlStackEntry::Dialog::order);
  for (const auto& [path, args, order] : dialogs) openCtrlDialog(what.how, path, args, order);
}

SceneStack::Ctrl SceneStack::openCtrlDialog(LoadType how, const std::string& path, Args args, int order) {
  if (const auto parked = unpark(path)) {
    current_->dialogs.push_back({path, parked->ctrl, parked->frame});
    parked->frame->reserveOrder(order ? order : parked->frame->order());
    arrangeDialogs();
    parked->ctrl->open(how, std::move(args));
    return parked->ctrl;
  }
  const Ctrl ctrl = modules().make<BaseCtrl>(path);
  ctrl->open(how, std::move(args));
  const DialogStatus& status = ctrl->dialogStatus;
  const auto frame = openDialog(ctrl->viewPath, {.mode = DialogMode::Camera,
                                                 .touchClose = status.touchClose,
                                                 .withShadow = status.withShadow,
                                                 .unblockRaycast = status.unblockRaycast});
  frame->ctrl = ctrl;
  if (!frame->dying()) current_->dialogs.push_back({path, ctrl, frame});
  ctrl->bind(std::dynamic_pointer_cast<View>(frame->content));
  return ctrl;
}

void SceneStack::PushDialog(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { PushDialogImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::PushDialogImmediate(const std::string& path, Args args) {
  if (!known(path) || !current_) return nullptr;
  return openCtrlDialog(LoadType::Push, modulePath(path), std::move(args), 0);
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

void SceneStack::RemoveCurrentSceneDialogsInfo() {
  if (current_) current_->dialogs.clear();
}

// Change

void SceneStack::ChangeScene(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { ChangeSceneImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::ChangeSceneImmediate(const std::string& path, Args args) {
  if (!known(path)) return nullptr;
  stack();
  leave(Fate::Ended).finish();
  ClearSceneCache();
  return show({LoadType::Change, modulePath(path), std::move(args)});
}

SceneStack::Loading SceneStack::ChangeSceneAsync(const std::string& path, Args args) {
  if (!known(path)) return nothing();
  stack();
  Leaving leaving = leave(Fate::Ended);
  ClearSceneCache();
  return showOverFrames({LoadType::Change, modulePath(path), std::move(args)}, std::move(leaving));
}

// Push

void SceneStack::PushScene(const std::string& path, Args args) {
  atEndOfFrame([this, path, args] { PushSceneImmediate(path, args); });
}

SceneStack::Ctrl SceneStack::PushSceneImmediate(const std::string& path, Args args) {
  if (!known(path)) return nullptr;
  stack();
  leave(Fate::Parked).finish();
  return show({LoadType::Push, modulePath(path), std::move(args)});
}

SceneStack::Loading SceneStack::PushSceneAsync(const std::string& path, Args args) {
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

void SceneStack::PopScene(Args args) {
  if (!closeTopDialog()) PopSceneWithCurrentScene(std::move(args));
}
SceneStack::Ctrl SceneStack::PopSceneImmediate(Args args) {
  return closeTopDialog() ? nullptr : PopSceneWithCurrentSceneImmediate(std::move(args));
}
SceneStack::Loading SceneStack::PopSceneAsync(Args args) {
  return closeTopDialog() ? nothing() : PopSceneWithCurrentSceneAsync(std::move(args));
}

void SceneStack::PopSceneWithCurrentScene(Args args) {
  atEndOfFrame([this, args] { PopSceneWithCurrentSceneImmediate(args); });
}
SceneStack::Ctrl SceneStack::PopSceneWithCurrentSceneImmediate(Args args) {
  return back(std::move(args), Fate::Parked);
}
SceneStack::Loading SceneStack::PopSceneWithCurrentSceneAsync(Args args) {
  return backOverFrames(std::move(args), Fate::Parked);
}

void SceneStack::PopSceneWithoutCurrent(Args args) {
  atEndOfFrame([this, args] { PopSceneWithoutCurrentImmediate(args); });
}
SceneStack::Ctrl SceneStack::PopSceneWithoutCurrentImmediate(Args args) {
  return back(std::move(args), Fate::Dropped);
}
SceneStack::Loading SceneStack::PopSceneWithoutCurrentAsync(Args args) {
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

bool SceneStack::CommonOnBackDialog() { return backToDialog() || closeTopDialog(); }
bool SceneStack::CommonOnBack() { return CommonOnBackDialog() || PopSceneWithoutCurrentImmediate(); }

// Scenes without a controller

void SceneStack::LoadScene(const std::string& path) {
  atEndOfFrame([this, path] { LoadSceneImmediate(path); });
}

std::shared_ptr<Node> SceneStack::LoadSceneImmediate(const std::string& path) {
  CacheHandle();
  return Instantiate(path);
}

SceneStack::Loading SceneStack::LoadSceneAsync(const std::string& path) {
  const Loading loading;
  stack();
  start([this, path, loading, leaving = leave(Fate::Parked)]() mutable -> Task<> {
    co_await waitForEndOfFrame();
    co_await LoadResAsync(path);
    Instantiate(path);
    leaving.finish();
    loading.give(nullptr);
  });
  return loading;
}

void SceneStack::CacheHandle() {
  stack();
  leave(Fate::Parked).finish();
}

// What is kept

SceneStack::Ctrl SceneStack::GetTopCtrl() const {
  if (!current_) return nullptr;
  return current_->dialogs.empty() ? current_->ctrl : current_->dialogs.back().ctrl;
}

void SceneStack::RemoveLastSceneData() {
  if (!ctrlStack_.empty()) ctrlStack_.pop_back();
}

void SceneStack::ClearSceneCache() {
  for (const auto& [path, parked] : std::exchange(sceneCache_, {})) {
    parked.container->destroy();
    stage().outliveFrame(parked.ctrl);
  }
  uses_ = 0;
}

void SceneStack::SetCtrlStackMax(double most) { ctrlStackMax_ = atLeastOne(most); }
void SceneStack::SetSceneCacheMax(double most) { sceneCacheMax_ = atLeastOne(most); }

}  // namespace club
