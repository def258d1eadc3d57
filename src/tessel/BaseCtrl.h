// The base class for the controllers of screens and dialogs. A screen is one file with its view, its
// controller, and the line that registers both:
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

enum class LoadType { None, Change, Push, Pop };  // `None` means a page within another screen

class BaseCtrl : public Owner {
 public:
  std::string viewPath;
  DialogOptions dialogStatus;
  bool withoutPop = false;  // for the home screen: removes all earlier screens
  bool opensIfRequestFails = false;

  // Screens override these functions, which are called in this order. `aheadRequest` requests the data that
  // the screen needs each time it appears. If one of its requests fails, a new screen doesn't open. In all
  // other functions, check the reply's `success`.
  virtual Task<> aheadRequest();
  virtual void init() {}          // runs once: sets what buttons and lists do
  virtual void refresh() {}       // runs each time the screen appears: fills the view
  virtual void onEnterScene() {}  // runs after `refresh`: starts listeners and tasks through `whileShown`
  virtual void onExitScene() {}
  // Returns what the screen must remember, such as the selected tab. `savedState` holds it when the player
  // comes back.
  virtual Value saveState() { return {}; }
  // Called when a new day begins on the server. By default, a screen with an `aheadRequest` reloads its data.
  // Override this to update daily limits in another way. Don't interrupt the player.
  virtual void onNewDay();
  // Called when the player presses the back key, or the back button of a screen. Return true to prevent the
  // normal effect.
  virtual bool onBack() { return false; }
  virtual void onLoadComplete() {}

  void redraw();      // repeats `refresh` and `onEnterScene`
  void reloadData();  // also repeats `aheadRequest`
  // Closes a dialog with an answer for the code that opened it. On a screen, goes back.
  void close(Value answer = {});

  LoadType getLoadType() const { return loadType_; }

  // Only the scene stack, or the screen that contains this page, uses the following members
  std::string path;
  std::weak_ptr<DialogFrame> frame;  // for dialogs only
  void open(LoadType loadType, Args newArgs, Value newState = {});
  void leave(bool callsOnExitScene = true);
  const Args& arguments() const { return args; }
  Value currentState() { return isShowing_ ? saveState() : savedState; }
  void bind(std::shared_ptr<View> view);
  const std::shared_ptr<View>& boundView() const { return boundView_; }

 protected:
  Args args;  // read them with the screen's constant: `Court.read(args)`
  Value savedState;
  Value savedStateOr(Value arguments) const { return savedState.isAbsent() ? arguments : savedState; }
  Scope whileShown{this};  // listeners and tasks that end when the screen closes or is hidden

 private:
  LoadType loadType_ = LoadType::None;
  std::shared_ptr<View> boundView_;
  bool isInitialised_ = false, isShowing_ = false;
  bool hasAheadRequest_ = false;
  TaskHandle openingTask_;

  void startOpening();
  Task<> show();
  Task<> handleNewDay();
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

// Registers a screen or dialog. To replace it in one edition, pass the edition's flag as the last argument.
#define SCREEN(screen, Ctrl, prefab, ...)                          \
  REGISTER_MODULE(Ctrl, (screen).path __VA_OPT__(, ) __VA_ARGS__); \
  REGISTER_VIEW(Ctrl::ViewType, "", prefab __VA_OPT__(, ) __VA_ARGS__)
