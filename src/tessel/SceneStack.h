// Moves between screens. A screen is a controller, named by its module path:
//
//   res().pushScene("ui/controllers/guild/GuildHomeCtrl", {guild});  // over this one, which comes back later
//   res().popScene();                                                // closes the top dialog, else goes back
//   res().pushDialog("ui/controllers/guild/GuildRulesCtrl");         // over this one, as a dialog
//   res().changeScene("ui/controllers/home/HomeMainCtrl");           // and forgets all parked screens
//
// These act at the end of the frame; those called Immediate act inside the call, and those called Async load
// over frames: `co_await` them for the controller.
//
// A screen that leaves is parked, hidden, and comes back as it was. Of those parked too long ago only the
// arguments are kept, from which it is made anew. What a screen has opened as dialogs leaves and comes back
// with it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "tessel/Dialogs.h"
#include "tessel/ParkedScreens.h"

namespace club {

class BaseCtrl;
enum class LoadType;

struct DialogInfo {
  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;
  std::shared_ptr<DialogFrame> frame;
};

struct SceneInfo {  // the screen on display
  std::string path;
  std::shared_ptr<BaseCtrl> ctrl;  // absent while it loads
  std::shared_ptr<Node> view;
  std::vector<DialogInfo> dialogs;  // its controllers' own, in opening order
};

struct CtrlStackEntry {  // a screen to come back to
  std::string path;
  Args args;
  struct Dialog {
    std::string path;
    Args args;
    int order;
  };
  std::vector<Dialog> dialogs;
};

class SceneStack : public Dialogs {
 public:
  using Ctrl = std::shared_ptr<BaseCtrl>;  // null if there was nothing to show
  using Loading = Answer<Ctrl>;

  SceneStack();

  void changeScene(const std::string& path, Args args = {});
  Ctrl changeSceneImmediate(const std::string& path, Args args = {});
  Loading changeSceneAsync(const std::string& path, Args args = {});

  void pushScene(const std::string& path, Args args = {});
  Ctrl pushSceneImmediate(const std::string& path, Args args = {});
  Loading pushSceneAsync(const std::string& path, Args args = {});

  void pushDialog(const std::string& path, Args args = {});
  Ctrl pushDialogImmediate(const std::string& path, Args args = {});
  // A dialog that belongs to no screen and comes back with none. `init` and `refresh` run inside the call.
  Ctrl showCtrl(const std::string& path, Args args = {});

  // Back to the last screen, with the arguments that it saved unless others are given. The first three close
  // the top dialog instead if there is one. Those without the current screen don't park it.
  void popScene(Args args = {});
  Ctrl popSceneImmediate(Args args = {});
  Loading popSceneAsync(Args args = {});
  void popSceneWithCurrentScene(Args args = {});
  Ctrl popSceneWithCurrentSceneImmediate(Args args = {});
  Loading popSceneWithCurrentSceneAsync(Args args = {});
  void popSceneWithoutCurrent(Args args = {});
  Ctrl popSceneWithoutCurrentImmediate(Args args = {});
  Loading popSceneWithoutCurrentAsync(Args args = {});

  // Parks the screen for something without a controller: a scene file, or a match.
  void loadScene(const std::string& path);
  std::shared_ptr<Node> loadSceneImmediate(const std::string& path);
  Loading loadSceneAsync(const std::string& path);
  void cacheHandle();

  // The back key: whether anything took it
  bool commonOnBackDialog();
  bool commonOnBack();

  SceneInfo* curSceneInfo() const { return current_.get(); }
  Ctrl getTopCtrl() const;  // of the newest dialog, else of the screen
  // Of the screen to come back to, written with slashes
  std::string getLastCtrlPath() const { return ctrlStack_.empty() ? "" : ctrlStack_.back().path; }
  void removeLastSceneData();
  void removeCurrentSceneDialogsInfo();  // they stay open, and don't come back with the screen
  void clearCtrlStack() { ctrlStack_.clear(); }
  void clearSceneCache() { parked_.clear(); }

  void setCtrlStackMax(double most);
  size_t getCtrlStackMax() const { return ctrlStackMax_; }
  void setSceneCacheMax(double most);
  size_t getSceneCacheMax() const { return parked_.most; }
  int perfLevel() const { return perfLevel_; }  // 25, 50 or 75

 private:
  friend class DialogFrame;
  struct Showing {
    LoadType how;
    std::string path;
    Args args;
    std::vector<CtrlStackEntry::Dialog> dialogs = {};
  };
  enum class Fate { Parked, Ended, Dropped };  // the last one is not told that it leaves
  struct Leaving {                             // a screen that stays in sight until the next one is there
    std::vector<std::shared_ptr<Node>> containers;
    std::shared_ptr<SceneInfo> scene;
    bool ends = false;
    void finish();
  };

  std::shared_ptr<SceneInfo> current_;
  std::vector<CtrlStackEntry> ctrlStack_;
  ParkedScreens parked_;
  int perfLevel_;
  size_t ctrlStackMax_;

  // SceneShow.cpp: one screen leaves, another takes its place
  void stack();
  Leaving leave(Fate fate);

  Ctrl show(Showing what);
  Loading showOverFrames(Showing what, Leaving leaving);
  Ctrl restore(const Showing& what);  // null if it has to be built
  Task<> build(Showing what, Leaving leaving, Loading loading, bool overFrames);
  void reopenDialogs(const Showing& what);
  Ctrl openCtrlDialog(LoadType how, const std::string& path, Args args, int order);

  std::optional<Showing> last(Args args);
  Ctrl back(Args args, Fate fate);
  Loading backOverFrames(Args args, Fate fate);
  static Loading nothing();
  bool closeTopDialog();
  void dialogClosed(const DialogFrame& frame);
};

SceneStack& res();

}  // namespace club
