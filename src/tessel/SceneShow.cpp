// The part of `SceneStack` that replaces one screen with another.
#include <algorithm>
#include <stdexcept>

#include "host/Stage.h"
#include "libs/Debug.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ClickGate.h"
#include "tessel/SceneStack.h"
#include "tessel/dialog/DialogView.h"

namespace club {
namespace {

constexpr std::string_view sceneFile = ".tessel";

bool isClosing(const DialogInfo& dialog) {
  const auto view = std::dynamic_pointer_cast<DialogView>(dialog.frame->content);
  return dialog.frame->isBeingDestroyed() || (view && view->isClosing());
}

Task<std::shared_ptr<Node>> loadView(std::string path, bool overSeveralFrames) {
  if (overSeveralFrames) co_await resources().loadResAsync(path);
  const bool isScene = path.ends_with(sceneFile);
  if (isScene) stage().destroyAll(Lifetime::UntilSceneChange);
  const std::shared_ptr<Node> view = resources().instantiate(path);
  if (view && isScene) co_await waitForNextEndOfFrame();
  co_return view;
}

}  // namespace

void runAtFrameEnd(std::function<void()> act) {
  launch([act = std::move(act)]() -> Task<> {
    co_await waitForEndOfFrame();
    act();
  });
}

std::shared_ptr<BaseCtrl> makeCtrl(const std::string& path) {
  const auto ctrl = modules().make<BaseCtrl>(path);
  if (!ctrl) throw std::logic_error(path + " is no screen");
  ctrl->path = normalizeModulePath(path);
  return ctrl;
}

SceneStack::Loading SceneStack::changeScreen(When when, bool isPossible,
                                             LeaveCurrentScreen leaveCurrentScreen) {
  const Loading loading;
  const auto changeNow = [this, leaveCurrentScreen = std::move(leaveCurrentScreen),
                          loading](bool overSeveralFrames) {
    OutgoingScreen oldScreen;
    auto nextScreen = leaveCurrentScreen(oldScreen);
    if (!nextScreen) return loading.give(nullptr);
    if (overSeveralFrames) return showWhenLoaded(std::move(*nextScreen), std::move(oldScreen), loading);
    oldScreen.finish();
    loading.give(show(std::move(*nextScreen)));
  };
  if (!isPossible)
    loading.give(nullptr);
  else if (when == When::EndOfFrame)
    runAtFrameEnd([changeNow] { changeNow(false); });
  else
    changeNow(when == When::OverSeveralFrames);
  return loading;
}

// ---- The old screen ----

void SceneStack::pushCurrentScreen() {
  if (currentScene_) currentScene_->end();  // closes dialogs that the screen's tasks are waiting for
  if (!currentScene_ || !currentScene_->ctrl) return;
  CtrlStackEntry entry{.path = currentScene_->path,
                       .args = currentScene_->ctrl->arguments(),
                       .savedState = currentScene_->ctrl->currentState(),
                       .parked = {currentScene_->view, currentScene_->ctrl},
                       .dialogs = {}};
  for (const DialogInfo& dialog : currentScene_->dialogs)
    if (!isClosing(dialog))
      entry.dialogs.push_back({.path = dialog.path,
                               .args = dialog.ctrl->arguments(),
                               .savedState = dialog.ctrl->currentState(),
                               .parked = {dialog.frame->content, dialog.ctrl, dialog.frame},
                               .order = dialog.frame->order(),
                               .isAnswerAwaited = dialog.frame->onClosed != nullptr});
  ctrlStack_.push_back(std::move(entry));
}

ParkedScreen* CtrlStackEntry::parkedScreenFor(const DialogFrame* frame) {
  if (!frame) return &parked;
  const auto found =
      std::ranges::find(dialogs, frame, [](const Dialog& each) { return each.parked.frame.get(); });
  return found == dialogs.end() ? nullptr : &found->parked;
}

void CtrlStackEntry::destroyParkedScreens() {
  std::exchange(parked, {}).destroy();
  for (Dialog& dialog : dialogs) std::exchange(dialog.parked, {}).destroy();
}

void SceneStack::limitParkedScreens() {
  size_t parkedCount = 0;
  for (auto entry = ctrlStack_.rbegin(); entry != ctrlStack_.rend(); ++entry)
    if (!entry->parked.canBeRestored() || ++parkedCount > maxParkedScreens_) entry->destroyParkedScreens();
}

SceneStack::OutgoingScreen SceneStack::leave(ScreenFate fate) {
  if (currentScene_) currentScene_->end();
  OutgoingScreen oldScreen{.scene = std::exchange(currentScene_, nullptr)};
  const bool isParked =
      fate == ScreenFate::Parked && maxParkedScreens_ > 0 && oldScreen.scene && oldScreen.scene->ctrl;
  const auto remove = [&](std::vector<std::shared_ptr<Node>> objects, const DialogFrame* frame) {
    const auto container = moveScreenObjectsIntoContainer(std::move(objects));
    ParkedScreen* const parkedScreen = isParked ? ctrlStack_.back().parkedScreenFor(frame) : nullptr;
    if (parkedScreen) parkedScreen->container = container;
    (parkedScreen ? oldScreen.parked : oldScreen.ending).push_back(container);
  };
  const std::vector<DialogInfo> openDialogs =
      oldScreen.scene ? oldScreen.scene->dialogs : std::vector<DialogInfo>();
  for (const DialogInfo& dialog : openDialogs) remove({dialog.frame}, dialog.frame.get());
  remove(stage().root().children(), nullptr);
  dialogs().updateBlur();
  limitParkedScreens();

  const bool callsOnExitScene = fate != ScreenFate::EndedSilently;
  if (oldScreen.scene && oldScreen.scene->ctrl) oldScreen.scene->ctrl->leave(callsOnExitScene);
  for (const DialogInfo& dialog : openDialogs) dialog.ctrl->leave(callsOnExitScene);
  return oldScreen;
}

void SceneStack::OutgoingScreen::finish() {
  for (const auto& container : parked) container->hide();
  for (const auto& container : ending) {
    container->hide();
    container->destroy();
  }
  releaseClickLocksOfHiddenScreens();
  stage().keepUntilFrameEnd(std::exchange(scene, nullptr));
}

// ---- The new screen ----

SceneStack::Ctrl SceneStack::show(ScreenToShow screen) {
  clickGate().openAfterNextFrame();
  const auto scene = currentScene_ = std::make_shared<SceneInfo>(screen.path);
  if (const Ctrl parked = restore(screen)) return parked;
  launch(createScreen(std::move(screen), {}, {}, false));
  return scene->ctrl;
}

void SceneStack::showWhenLoaded(ScreenToShow screen, OutgoingScreen oldScreen, Loading loading) {
  clickGate().close();
  currentScene_ = std::make_shared<SceneInfo>(screen.path);
  if (const Ctrl parked = restore(screen)) {
    oldScreen.finish();
    clickGate().openAfterNextFrame();
    loading.give(parked);
  } else {
    launch(createScreen(std::move(screen), std::move(oldScreen), loading, true));
  }
}

SceneStack::Ctrl SceneStack::restore(ScreenToShow& screen) {
  if (!screen.parked.canBeRestored()) return nullptr;
  screen.parked.restore();
  const auto scene = currentScene_;
  scene->view = screen.parked.view;
  scene->ctrl = screen.parked.ctrl;
  scene->ctrl->open(screen.loadType, screen.args, screen.savedState);
  if (currentScene_ == scene) reopenDialogs(screen);  // `open` may have opened another screen
  scene->ctrl->onLoadComplete();
  return scene->ctrl;
}

Task<> SceneStack::createScreen(ScreenToShow screen, OutgoingScreen oldScreen, Loading loading,
                                bool overSeveralFrames) {
  const auto scene = currentScene_;
  if (overSeveralFrames) co_await waitForEndOfFrame();
  const Ctrl ctrl = makeCtrl(screen.path);
  if (!overSeveralFrames) scene->ctrl = ctrl;  // `show` returns the controller before its view is loaded
  ctrl->open(screen.loadType, screen.args, screen.savedState);
  const auto view = co_await loadView(ctrl->viewPath, overSeveralFrames);
  oldScreen.finish();

  if (currentScene_ != scene) {
    if (view) view->destroy();
    if (!currentScene_) clickGate().openAfterNextFrame();
    loading.give(nullptr);
    co_return;
  }
  scene->view = view;
  ctrl->bind(std::dynamic_pointer_cast<View>(view));
  if (view) {
    scene->ctrl = ctrl;
    reopenDialogs(screen);
    runSafely(screen.path, [&] { ctrl->onLoadComplete(); });
  }
  if (overSeveralFrames) clickGate().openAfterNextFrame();
  loading.give(scene->ctrl);
}

// ---- Dialogs of a screen ----

void SceneStack::reopenDialogs(const ScreenToShow& screen) {
  auto dialogs = screen.dialogs;
  std::ranges::sort(dialogs, {}, &CtrlStackEntry::Dialog::order);
  for (const auto& dialog : dialogs) openDialog(screen.loadType, dialog);
  updateDialogVisibility();
}

void SceneStack::updateDialogVisibility() {
  if (!currentScene_) return;
  std::vector<DialogInfo> open = currentScene_->dialogs;
  std::ranges::sort(open, std::greater(), [](const DialogInfo& dialog) { return dialog.frame->order(); });
  bool isReplaced = false;
  for (const auto& [path, ctrl, frame] : open) {
    const bool returns = !isReplaced && !frame->isShown();
    frame->show(!isReplaced);
    if (returns) ctrl->redraw();
    isReplaced = ctrl->dialogStatus.hidesDialogBelow;
  }
}

SceneStack::Ctrl SceneStack::openDialog(LoadType loadType, CtrlStackEntry::Dialog dialog) {
  auto& [path, args, savedState, parked, order, isAnswerAwaited] = dialog;
  if (parked.canBeRestored()) {
    parked.restore();
    currentScene_->dialogs.push_back({path, parked.ctrl, parked.frame});
    parked.frame->pauseTouches();
    dialogs().updateBlur();
    parked.ctrl->open(loadType, args, savedState);
    return parked.ctrl;
  }
  if (isAnswerAwaited) return nullptr;  // nobody would receive the answer
  const Ctrl ctrl = makeCtrl(path);
  ctrl->open(loadType, args, savedState);
  const auto frame = dialogs().showDialog(ctrl->viewPath, ctrl->dialogStatus);
  if (!frame->isBeingDestroyed()) currentScene_->dialogs.push_back({path, ctrl, frame});
  frame->bindCtrl(ctrl);
  return ctrl;
}

}  // namespace club
