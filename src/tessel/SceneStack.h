// Opens screens and goes back to earlier ones. Screens are named by the module path of their controller. To
// open a specific screen, use its constant (`Screen.h`).
//
// When a screen opens another one, the first screen is parked: it is hidden, and shown again when the player
// comes back. If too many screens are parked, the oldest ones are destroyed, and later created again from
// their arguments and their saved state (`BaseCtrl::saveState`). Dialogs are hidden and shown together with
// their screen.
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

// The current screen. Running `Route`s end together with the screen, and so do tasks that show the results of
// a match.
struct SceneInfo : Owner {
  explicit SceneInfo(std::string screen) : path(std::move(screen)) {}
  using Owner::end;

  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;  // can be null while the screen is loading
  std::shared_ptr<Node> view;
  std::vector<DialogInfo> dialogs;  // dialogs with a controller, in the order in which they were opened
};

struct CtrlStackEntry {  // a screen that the player can go back to
  std::string path;
  Args args;
  Value kept;
  ParkedScreen parked;
  struct Dialog {
    std::string path;
    Args args;
    Value kept;
    ParkedScreen parked;
    int order = 0;
    // True if a task waits for the dialog's answer. A destroyed dialog isn't created again in this case,
    // because its task has ended.
    bool hasWaitingTask = false;
  };
  std::vector<Dialog> dialogs;

  // Returns the parked dialog with this frame, or null if the dialog is closing. If `frame` is null, returns
  // the parked screen.
  ParkedScreen* parkedScreenFor(const DialogFrame* frame);
  void endParkedScreens();
};

enum class When {
  EndOfFrame,
  Now,        // during the call
  OverFrames  // loads the new screen while the old one stays visible
};

struct Back {
  bool closesDialog = true;      // if a dialog is open, closes it instead of going back
  bool callsOnExitScene = true;  // calls `onExitScene` of the screen that the player leaves
  When when = When::EndOfFrame;
};

class SceneStack {
 public:
  using Ctrl = std::shared_ptr<BaseCtrl>;  // null if nothing was opened
  using Loading = Deferred<Ctrl>;          // use `co_await` to get the controller

  SceneStack();

  Loading push(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  Loading change(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  // Goes back to the previous screen, with its old arguments and its saved state. If `args` isn't empty, it
  // replaces both.
  Loading back(Args args = {}, Back how = {});

  Loading pushDialog(const std::string& path, Args args = {}, When when = When::EndOfFrame);

  // Parks the screen and opens something without a controller, such as a scene file or a match.
  Loading loadScene(const std::string& path, When when = When::EndOfFrame);
  void cacheHandle();

  // These functions handle the back key. They return false if there was nothing to do.
  bool commonOnBackDialog();
  bool commonOnBack();

  SceneInfo* curSceneInfo() const { return current_.get(); }
  Ctrl getTopCtrl() const;  // the controller of the newest dialog, or of the screen if no dialog is open
  // The module path of the previous screen, or ""
  std::string getLastCtrlPath() const { return ctrlStack_.empty() ? "" : ctrlStack_.back().path; }
  void removeSceneData(const std::string& path);  // the player can't go back to this screen any more
  void removeCurrentSceneDialogsInfo();  // the dialogs stay open, but the player can't return to them later
  void clearCtrlStack();
  void clearSceneCache();  // destroys all parked screens; if the player comes back, they are created again

  void setSceneCacheMax(double most);
  int perfLevel() const { return perfLevel_; }  // 25, 50 or 75, depending on the device

  void onDialogClosed(const DialogFrame& frame);  // called by `DialogFrame`

 private:
  struct ScreenToShow {
    LoadType how;
    std::string path;
    Args args;
    Value kept = {};
    ParkedScreen parked = {};
    std::vector<CtrlStackEntry::Dialog> dialogs = {};
  };
  // `Dropped` means that the screen has ended without a call of `onExitScene`
  enum class ScreenFate { Parked, Ended, Dropped };
  struct LeavingScreen {  // a screen that stays visible until the next one has loaded
    std::vector<std::shared_ptr<Node>> parked, ending;
    std::shared_ptr<SceneInfo> scene;
    void finish();
  };

  using Begin = std::function<std::optional<ScreenToShow>(LeavingScreen& leaving)>;

  std::shared_ptr<SceneInfo> current_;
  std::vector<CtrlStackEntry> ctrlStack_;
  size_t maxParkedScreens_;
  double backAllowedAt_ = 0;  // until this time, in seconds of real time, the back key can't leave the screen
  int perfLevel_;

  // The following functions are defined in SceneShow.cpp.
  Loading move(When when, bool goes, Begin begin);  // does nothing if `goes` is false
  void stack();
  LeavingScreen leave(ScreenFate fate);
  void limitParkedScreens();  // destroys the oldest parked screens if there are too many

  Ctrl show(ScreenToShow what);
  void showWhenLoaded(ScreenToShow what, LeavingScreen leaving, Loading loading);
  Ctrl restore(ScreenToShow& what);  // returns null if the screen must be created again
  Task<> build(ScreenToShow what, LeavingScreen leaving, Loading loading, bool overFrames);
  void reopenDialogs(const ScreenToShow& what);
  Ctrl openCtrlDialog(LoadType how, CtrlStackEntry::Dialog dialog);
  void updateReplacedDialogs();

  std::shared_ptr<DialogFrame> topDialog() const;
  bool closeTopDialog();
};

SceneStack& scenes();

// Helpers for code that opens screens
void runAtFrameEnd(std::function<void()> act);
std::shared_ptr<BaseCtrl> makeCtrl(const std::string& path);  // throws if no controller has this path

// Returns the controller of an open dialog of the current screen, or null
const BaseCtrl* findOpenDialog(std::string_view path);

}  // namespace club
