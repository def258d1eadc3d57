// The base class of the controllers of screens and dialogs. Including this header is enough to write a
// screen. Each screen is one file: first its view, which declares its objects, then its controller, and last
// the line that registers both.
//
//   struct CourtView : View {
//     Ui<BackButton> btnBack{this, "btnBack"};
//     Ui<Text> title{this, "title"};
//   };
//
//   struct CourtCtrl : CtrlOf<CourtView> {
//     void refresh() override { view->title->set(Court.read(args)); }
//   };
//   SCREEN(Court, CourtCtrl, "Assets/Court/Court.prefab");  // for the constant `Court`, see Screen.h
#pragma once

#include <string>

#include "tessel/SceneStack.h"
#include "tessel/Screen.h"
#include "tessel/ScreenReady.h"
#include "tessel/View.h"

namespace club {

enum class LoadType { None, Change, Push, Pop };  // `None`: a page within another screen

class BaseCtrl : public Owner {
 public:
  // Options that a controller's constructor may set
  std::string viewPath;        // the view's prefab; `CtrlOf` sets it
  DialogOptions dialogStatus;  // used if the screen opens as a dialog
  bool withoutPop = false;     // for screens such as the home screen: clears the screens to go back to
  // The screen has something to show even if the server refuses `aheadRequest`
  bool opensWithoutReply = false;

  // Overridden by screens, and called in this order. `aheadRequest` runs at every showing, before the view
  // exists, and requests the data that the screen needs. If the server refuses such a request, the function
  // ends and the screen doesn't open. Requests elsewhere have to check `success`.
  virtual Task<> aheadRequest();
  virtual void init() {}          // runs once, with the view: sets what buttons do and how rows are filled
  virtual void refresh() {}       // runs at every showing, and fills the view
  virtual void onEnterScene() {}  // runs after `refresh`: starts listeners and tasks through `whileShown`
  virtual void onExitScene() {}
  // Returns the state to restore when the player comes back, such as the selected tab or a list's position.
  // It is then in `savedState`; the arguments are restored anyway. May be called several times.
  virtual Value saveState() { return {}; }
  // Called when a new day begins on the server. By default a screen with an `aheadRequest` reloads its data,
  // and a dialog stays unchanged, as the player may be reading it. Screens with other daily limits override
  // this, but must not interrupt the player.
  virtual void onNewDay();
  virtual bool onBack() { return false; }  // returns whether it handled the back key
  virtual void onLoadComplete() {}  // runs when the view exists, without waiting for the functions above

  void redraw();                  // repeats `refresh` and `onEnterScene`
  void reloadData();              // repeats `aheadRequest` too, as if the player came back
  void close(Value answer = {});  // closes a dialog and returns the answer to its caller; a screen goes back

  LoadType getLoadType() const { return loadType_; }

  // For the scene stack, or for the screen that contains this page
  std::string path;                  // the path of its module
  std::weak_ptr<DialogFrame> frame;  // for dialogs only
  // Starts the calls above; most wait until the view exists
  void open(LoadType how, Args args, Value savedState = {});
  void leave(bool callsExit = true);  // calls `onExitScene` only if `callsExit` is true
  const Args& arguments() const { return args; }
  Value currentState() { return isDrawn_ ? saveState() : savedState; }
  void bind(std::shared_ptr<View> view);
  const std::shared_ptr<View>& boundView() const { return boundView_; }

 protected:
  Args args;  // the arguments of this showing; read them with the screen's constant: `Court.read(args)`
  Value savedState;  // the result of `saveState`, if the player comes back; otherwise absent
  Value savedStateOr(Value arguments) const { return savedState.isAbsent() ? arguments : savedState; }
  Scope whileShown{this};  // listeners and tasks that end when the screen leaves

 private:
  LoadType loadType_ = LoadType::None;
  std::shared_ptr<View> boundView_;
  bool isInitialised_ = false, isDrawn_ = false;  // `isDrawn_`: since the current showing began
  bool hasAheadRequest_ = false;                  // whether the class overrides `aheadRequest`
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

// Registers a screen or dialog for its constant. An edition's replacement adds its flag at the end.
#define SCREEN(screen, Ctrl, prefab, ...)                          \
  REGISTER_MODULE(Ctrl, (screen).path __VA_OPT__(, ) __VA_ARGS__); \
  REGISTER_VIEW(Ctrl::ViewType, "", prefab __VA_OPT__(, ) __VA_ARGS__)
