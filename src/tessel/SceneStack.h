// Opens screens, and goes back to earlier ones. To open a particular screen, use its constant (`Screen.h`).
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/Owner.h"
#include "tessel/Dialogs.h"
#include "tessel/ParkedScreen.h"

namespace club {

class BaseCtrl;
enum class LoadType;

struct DialogInfo {
  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame;
};

// The current screen. The tasks that it owns end when the player leaves it.
struct SceneInfo : Owner {
  explicit SceneInfo(std::string screen) : path(std::move(screen)) {}
  using Owner::end;

  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<Node> view;
  std::vector<DialogInfo> dialogs;
};

struct CtrlStackEntry {
  std::string path;
  Args args;
  Value savedState;
  ParkedScreen parked;
  struct Dialog {
    std::string path;
    Args args;
    Value savedState;
    ParkedScreen parked;
    int order = 0;
    bool isAnswerAwaited = false;
  };
  std::vector<Dialog> dialogs;

  ParkedScreen* parkedScreenFor(const DialogFrame* frame);
  void destroyParkedScreens();
};

enum class When { EndOfFrame, Now, OverSeveralFrames };

struct BackOptions {
  bool closesDialogInstead = true;
  bool callsOnExitScene = true;
  When when = When::EndOfFrame;
};

class SceneStack {
 public:
  using Ctrl = std::shared_ptr<BaseCtrl>;
  using Loading = Deferred<Ctrl>;

  SceneStack();

  Loading push(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  Loading change(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  // Non-empty `args` replace the previous screen's arguments.
  Loading back(Args args = {}, BackOptions options = {});

  Loading pushDialog(const std::string& path, Args args = {}, When when = When::EndOfFrame);

  // Opens a scene without a controller, such as the loading screen at the start.
  Loading loadScene(const std::string& path, When when = When::EndOfFrame);
  void parkCurrentScreen();  // leaves the current screen without opening another

  // Both go back one step, or return false if they can't.
  bool goBackInDialog();  // only in the top dialog
  bool goBackOneStep();   // in the top dialog, or else to the previous screen

  SceneInfo* curSceneInfo() const { return currentScene_.get(); }
  Ctrl getTopCtrl() const;
  std::string getLastCtrlPath() const { return ctrlStack_.empty() ? "" : ctrlStack_.back().path; }
  void removeFromBackStack(const std::string& path);
  void removeCurrentSceneDialogsInfo();  // the dialogs won't reopen when the player comes back
  void clearCtrlStack();                 // forgets all earlier screens
  void clearSceneCache();  // destroys their objects, which are created again when the player comes back

  void onDialogClosed(const DialogFrame& frame);

 private:
  struct ScreenToShow {
    LoadType loadType;
    std::string path;
    Args args;
    Value savedState = {};
    ParkedScreen parked = {};
    std::vector<CtrlStackEntry::Dialog> dialogs = {};
  };
  // `EndedSilently` screens end without a call to `onExitScene`.
  enum class ScreenFate { Parked, Ended, EndedSilently };
  struct OutgoingScreen {
    std::vector<std::shared_ptr<Node>> parked, ending;
    std::shared_ptr<SceneInfo> scene;
    void finish();
  };

  using LeaveCurrentScreen = std::function<std::optional<ScreenToShow>(OutgoingScreen& oldScreen)>;

  std::shared_ptr<SceneInfo> currentScene_;
  std::vector<CtrlStackEntry> ctrlStack_;
  const size_t maxParkedScreens_;
  double backKeyAllowedAt_ = 0;

  Loading changeScreen(When when, bool isPossible, LeaveCurrentScreen leaveCurrentScreen);
  void pushCurrentScreen();
  OutgoingScreen leave(ScreenFate fate);
  void limitParkedScreens();

  Ctrl show(ScreenToShow screen);
  void showWhenLoaded(ScreenToShow screen, OutgoingScreen oldScreen, Loading loading);
  Ctrl restore(ScreenToShow& screen);
  Task<> createScreen(ScreenToShow screen, OutgoingScreen oldScreen, Loading loading, bool overSeveralFrames);
  void reopenDialogs(const ScreenToShow& screen);
  Ctrl openDialog(LoadType loadType, CtrlStackEntry::Dialog dialog);
  void updateDialogVisibility();

  std::shared_ptr<DialogFrame> topPushedDialog() const;
  bool closeTopPushedDialog();
};

SceneStack& scenes();

void runAtFrameEnd(std::function<void()> act);
std::shared_ptr<BaseCtrl> makeCtrl(const std::string& path);  // throws if no controller has this path

const BaseCtrl* findOpenDialog(std::string_view path);

// Returns the current screen's view if it is a `V`.
template <class V>
const V* currentView() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen ? dynamic_cast<const V*>(screen->view.get()) : nullptr;
}

}  // namespace club
