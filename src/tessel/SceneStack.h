// Moves between screens. A screen is a controller, named by its module path; those who know which one they
// want go there by its constant (`Screen.h`).
//
// A screen that leaves for another is parked, hidden, and comes back as it was. One that was parked too long ago is
// made anew from its arguments and from what it wanted to keep (`BaseCtrl::keep`). What a screen has opened as
// dialogs leaves and comes back with it.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "host/Owner.h"
#include "tessel/Dialogs.h"
#include "tessel/Parked.h"

namespace club {

class BaseCtrl;
enum class LoadType;

struct DialogInfo {
  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame;
};

// The screen on display. Ways that are taken from it, and whoever tells what a match has brought, end with it.
struct SceneInfo : Owner {
  explicit SceneInfo(std::string screen) : path(std::move(screen)) {}
  using Owner::end;

  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;  // absent while it loads
  std::shared_ptr<Node> view;
  std::vector<DialogInfo> dialogs;  // its controllers' own, in opening order
};

struct CtrlStackEntry {  // a screen to come back to
  std::string path;
  Args args;
  Value kept;
  Parked parked;
  struct Dialog {
    std::string path;
    Args args;
    Value kept;
    Parked parked;
    int order = 0;
    bool hasCaller = false;  // by whoever asked: without him it isn't opened again
  };
  std::vector<Dialog> dialogs;

  Parked* parkedFor(
      const DialogFrame* frame);  // of the screen itself, if that is null; null for a dialog that ends
  void endParkedScreens();
};

enum class When {
  EndOfFrame,
  Now,        // inside the call
  OverFrames  // loads while the old screen stays in sight
};

struct Back {
  bool closesDialog = true;  // the top one, in the place of going back
  bool callsExit = true;     // the screen that leaves, by `onExitScene`
  When when = When::EndOfFrame;
};

class SceneStack {
 public:
  using Ctrl = std::shared_ptr<BaseCtrl>;  // null if there was nothing to show
  using Loading = Deferred<Ctrl>;          // `co_await` it for the controller

  SceneStack();

  Loading push(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  Loading change(const std::string& path, Args args = {}, When when = When::EndOfFrame);
  // To the last screen, with its arguments and what it kept, unless other arguments are given.
  Loading back(Args args = {}, Back how = {});

  Loading pushDialog(const std::string& path, Args args = {}, When when = When::EndOfFrame);

  // Parks the screen for something without a controller: a scene file, or a match.
  Loading loadScene(const std::string& path, When when = When::EndOfFrame);
  void cacheHandle();

  // The back key: whether anything took it
  bool commonOnBackDialog();
  bool commonOnBack();

  SceneInfo* curSceneInfo() const { return current_.get(); }
  Ctrl getTopCtrl() const;  // of the newest dialog, else of the screen
  // Of the screen to come back to, written with slashes
  std::string getLastCtrlPath() const { return ctrlStack_.empty() ? "" : ctrlStack_.back().path; }
  void removeSceneData(const std::string& path);  // wherever it stands on the way back
  void removeCurrentSceneDialogsInfo();           // they stay open, and don't come back with the screen
  void clearCtrlStack();
  void clearSceneCache();  // all are made anew

  void setSceneCacheMax(double most);
  int perfLevel() const { return perfLevel_; }  // 25, 50 or 75

  void dialogClosed(const DialogFrame& frame);  // for dialogs' frames

 private:
  struct Showing {
    LoadType how;
    std::string path;
    Args args;
    Value kept = {};
    Parked parked = {};
    std::vector<CtrlStackEntry::Dialog> dialogs = {};
  };
  enum class Fate { Parked, Ended, Dropped };  // the last one is not told that it leaves
  struct Leaving {                             // a screen that stays in sight until the next one is there
    std::vector<std::shared_ptr<Node>> parked, ending;
    std::shared_ptr<SceneInfo> scene;
    void finish();
  };

  using Begin = std::function<std::optional<Showing>(Leaving& leaving)>;

  std::shared_ptr<SceneInfo> current_;
  std::vector<CtrlStackEntry> ctrlStack_;
  size_t maxParked_;
  double backAllowedAt_ = 0;  // by the back key: a moment after the last dialog has closed
  int perfLevel_;

  // SceneShow.cpp: one screen leaves, another takes its place
  Loading move(When when, bool goes, Begin begin);  // nothing happens if it doesn't go
  void stack();
  Leaving leave(Fate fate);
  void closeOldest();  // where too many are parked

  Ctrl show(Showing what);
  void showOverFrames(Showing what, Leaving leaving, Loading loading);
  Ctrl restore(Showing& what);  // null if it has to be built
  Task<> build(Showing what, Leaving leaving, Loading loading, bool overFrames);
  void reopenDialogs(const Showing& what);
  Ctrl openCtrlDialog(LoadType how, CtrlStackEntry::Dialog dialog);
  void updateReplacedDialogs();

  std::shared_ptr<DialogFrame> topDialog() const;
  bool closeTopDialog();
};

SceneStack& scenes();

// For what opens screens
void atEndOfFrame(std::function<void()> act);
std::shared_ptr<BaseCtrl> makeCtrl(const std::string& path);  // of a registered one

}  // namespace club
