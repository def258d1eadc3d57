// The base of every screen's and dialog's controller, and all that one is written with. A screen is one file:
// its view, which declares what is on it, its controller, and last the line that makes it known.
//
//   struct CourtView : View {
//     Ui<BackButton> btnBack{this, "btnBack"};
//     Ui<Text> title{this, "title"};
//   };
//
//   struct CourtCtrl : CtrlOf<CourtView> {
//     void refresh() override { view->title->set(Court.read(args)); }
//   };
//   SCREEN(Court, CourtCtrl, "Assets/Court/Court.prefab");  // `Court` is its constant, see Screen.h
#pragma once

#include <string>

#include "tessel/SceneStack.h"
#include "tessel/Screen.h"
#include "tessel/ScreenReady.h"
#include "tessel/View.h"

namespace club {

enum class LoadType { None, Change, Push, Pop };  // `None`: part of another screen

class BaseCtrl : public Owner {
 public:
  // Set by a controller's constructor
  std::string viewPath;            // the view's prefab; `CtrlOf` knows it
  DialogOptions dialogStatus;      // how its view stands where it opens as a dialog
  bool withoutPop = false;         // a root of navigation: nothing remains to go back to
  bool opensWithoutReply = false;  // also where `aheadRequest` was refused, as it has other things to show

  // What a screen overrides, in the order in which it is called. `aheadRequest` comes at every showing, before the
  // view is there, and asks for what the screen needs. It ends where the server refuses that, and nothing opens. Only
  // there: who asks at another time looks at `success`.
  virtual Task<> aheadRequest();
  virtual void init() {}          // once, with the view bound: what its buttons do, how rows are filled
  virtual void refresh() {}       // at every showing: what the view shows
  virtual void onEnterScene() {}  // after that: what it listens to and starts, through `shown`
  virtual void onExitScene() {}
  // What it wants back when it returns: the tab that was chosen, where a list stood. `savedState` has it then,
  // beside the arguments, which come back by themselves. It may be asked more than once.
  virtual Value saveState() { return {}; }
  // A new day has begun on the server. A screen that asks ahead asks again, and a dialog stays as he reads it. Who
  // counts in another way what is left of a day asks here; nobody breaks off what the player is busy with.
  virtual void onNewDay();
  virtual bool onBack() { return false; }  // whether it deals with the back key itself
  virtual void onLoadComplete() {}         // the view is in place; waits for none of the above

  void redraw();                  // `refresh` and `onEnterScene` anew
  void reloadData();              // and `aheadRequest` before, as if he came back
  void close(Value answer = {});  // a dialog closes and answers whoever asked; a screen goes back

  LoadType getLoadType() const { return loadType_; }

  // For whoever shows it: the scene stack, or a screen of which it is a part
  std::string path;                                           // of its module
  std::weak_ptr<DialogFrame> frame;                           // of a dialog
  void open(LoadType how, Args args, Value savedState = {});  // calls the above as soon as there is a view
  void leave(bool told = true);                               // `onExitScene` runs only if it is told
  const Args& arguments() const { return args; }
  Value currentState() { return isDrawn_ ? saveState() : savedState; }
  void bind(std::shared_ptr<View> view);
  const std::shared_ptr<View>& boundView() const { return boundView_; }

 protected:
  Args args;         // what it was opened with; its constant reads them: `Court.read(args)`
  Value savedState;  // what `saveState` gave when it left; absent where it doesn't return
  Value savedStateOr(Value arguments) const { return savedState.isAbsent() ? arguments : savedState; }
  Scope whileShown{this};  // listeners and tasks of this showing

 private:
  LoadType loadType_ = LoadType::None;
  std::shared_ptr<View> boundView_;
  bool isInitialised_ = false, isDrawn_ = false;  // `isDrawn_` in this showing
  bool hasAheadRequest_ = false;                  // by an `aheadRequest` of its own
  TaskHandle opening_;

  void beginShowing();
  Task<> show();
  Task<> followDay();
  virtual bool accept(const std::shared_ptr<View>& view) = 0;
};

template <class V>
class CtrlOf : public BaseCtrl {
 public:
  using ViewType = V;
  std::shared_ptr<V> view;
  CtrlOf() { viewPath = modules().prefabOf(typeid(V)); }

 private:
  bool accept(const std::shared_ptr<View>& bound) override {
    view = std::dynamic_pointer_cast<V>(bound);
    return view != nullptr;
  }
};

}  // namespace club

// Makes a screen or dialog known under its constant. An edition's own one names its flag last.
#define SCREEN(screen, Ctrl, prefab, ...)                          \
  REGISTER_MODULE(Ctrl, (screen).path __VA_OPT__(, ) __VA_ARGS__); \
  REGISTER_VIEW(Ctrl::ViewType, "", prefab __VA_OPT__(, ) __VA_ARGS__)
