// Moves between screens. A screen is a controller, named by its module path:
//
//   res().PushScene("ui/controllers/guild/GuildHomeCtrl", {guild});  // over this one, which comes back later
//   res().PopScene();                                                // closes the top dialog, else goes back
//   res().PushDialog("ui/controllers/guild/GuildRulesCtrl");         // over this one, as a dialog
//   res().ChangeScene("ui/controllers/home/HomeMainCtrl");           // and forgets all parked screens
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

  void ChangeScene(const std::string& path, Args args = {});
  Ctrl ChangeSceneImmediate(const std::string& path, Args args = {});
  Loading ChangeSceneAsync(const std::string& path, Args args = {});

  void PushScene(const std::string& path, Args args = {});
  Ctrl PushSceneImmediate(const std::string& path, Args args = {});
  Loading PushSceneAsync(const std::string& path, Args args = {});

  void PushDialog(const std::string& path, Args args = {});
  Ctrl PushDialogImmediate(const std::string& path, Args args = {});
  // A dialog that belongs to no screen and comes back with none. `Init` and `Refresh` run inside the call.
  Ctrl ShowCtrl(const std::string& path, Args args = {});

  // Back to the last screen, with the arguments that it saved unless others are given. The first three close
  // the top dialog instead if there is one. Those without the current screen don't park it.
  void PopScene(Args args = {});
  Ctrl PopSceneImmediate(Args args = {});
  Loading PopSceneAsync(Args args = {});
  void PopSceneWithCurrentScene(Args args = {});
  Ctrl PopSceneWithCurrentSceneImmediate(Args args = {});
  Loading PopSceneWithCurrentSceneAsync(Args args = {});
  void PopSceneWithoutCurrent(Args args = {});
  Ctrl PopSceneWithoutCurrentImmediate(Args args = {});
  Loading PopSceneWithoutCurrentAsync(Args args = {});

  // Parks the screen for something without a controller: a scene file, or a match.
  void LoadScene(const std::string& path);
  std::shared_ptr<Node> LoadSceneImmediate(const std::string& path);
  Loading LoadSceneAsync(const std::string& path);
  void CacheHandle();

  // The back key: whether anything took it
  bool CommonOnBackDialog();
  bool CommonOnBack();

  SceneInfo* curSceneInfo() const { return current_.get(); }
  Ctrl GetTopCtrl() const;  // of the newest dialog, else of the screen
  // Of the screen to come back to, written with slashes
  std::string GetLastCtrlPath() const { return ctrlStack_.empty() ? "" : ctrlStack_.back().path; }
  void RemoveLastSceneData();
  void RemoveCurrentSceneDialogsInfo();  // they stay open, and don't come back with the screen
  void ClearCtrlStack() { ctrlStack_.clear(); }
  void ClearSceneCache() { parked_.clear(); }

  void SetCtrlStackMax(double most);
  size_t GetCtrlStackMax() const { return ctrlStackMax_; }
  void SetSceneCacheMax(double most);
  size_t GetSceneCacheMax() const { return parked_.most; }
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
