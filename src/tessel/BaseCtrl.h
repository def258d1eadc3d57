// The base class for the controllers of screens and dialogs:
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

enum class LoadType { None, Change, Push, Pop };  // `None` is for pages inside another screen

class BaseCtrl : public Owner {
 public:
  std::string viewPath;
  DialogOptions dialogStatus;
  bool preventsGoingBack = false;  // to earlier screens
  bool opensIfRequestFails = false;

  // Called in this order:
  virtual Task<> requestData();   // asks the server for what the screen needs
  virtual void init() {}          // runs once: sets what buttons and lists do
  virtual void refresh() {}       // runs each time the screen appears: fills the view
  virtual void onEnterScene() {}  // start listeners and tasks here, through `whileShown`
  virtual void onExitScene() {}

  // Returns what the screen must remember, such as the selected tab. `savedState` keeps the result.
  virtual Value stateToSave() { return {}; }
  // Called when a new day begins on the server.
  virtual void onNewDay();
  // Called when the player presses the back key or a back button. Return true to stay.
  virtual bool onBack() { return false; }
  virtual void onLoadComplete() {}

  void redraw();      // repeats `refresh` and `onEnterScene`
  void reloadData();  // also repeats `requestData`
  // In a dialog, `answer` is what `ask` returns.
  void close(Value answer = {});

  LoadType getLoadType() const { return loadType_; }

  // For the code that opens and closes screens
  std::string path;
  std::weak_ptr<DialogFrame> frame;
  void open(LoadType loadType, Args newArgs, Value newState = {});
  void leave(bool callsOnExitScene = true);
  const Args& arguments() const { return args; }
  Value currentState() { return isShowing_ ? stateToSave() : savedState; }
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
  bool overridesRequestData_ = false;  // the base version of `requestData` resets this
  TaskHandle openingTask_;

  void startOpening();
  Task<> show();
  Task<> handleNewDay();
  virtual bool setView(const std::shared_ptr<View>& view) = 0;
};

template <class V>
class CtrlOf : public BaseCtrl {
 public:
  using ViewType = V;
  std::shared_ptr<V> view;
  CtrlOf() { viewPath = modules().prefabOf(typeid(V)); }

 private:
  bool setView(const std::shared_ptr<View>& bound) override {
    view = std::dynamic_pointer_cast<V>(bound);
    return view != nullptr;
  }
};

}  // namespace club

// Registers a screen or dialog. To replace it in one edition, pass the edition's flag as the last argument.
#define SCREEN(screen, Ctrl, prefab, ...)                          \
  REGISTER_MODULE(Ctrl, (screen).path __VA_OPT__(, ) __VA_ARGS__); \
  REGISTER_VIEW(Ctrl::ViewType, "", prefab __VA_OPT__(, ) __VA_ARGS__)
