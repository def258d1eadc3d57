// The base of every screen's and dialog's controller, and all that one is written with.
//
//   class CourtCtrl : public CtrlOf<CourtView> {
//    public:
//     CourtCtrl() { dialogStatus.touchClose = false; }
//     void init(const Args&) override { view->clickBack = [] { res().popScene(); }; }
//     void refresh(const Args& args) override {
//       CtrlOf::refresh(args);
//       view->initView(args[0]);
//     }
//   };
//   REGISTER_MODULE(CourtCtrl, "ui/controllers/court/CourtCtrl");
//
//   res().pushScene("ui/controllers/court/CourtCtrl", {court});
#pragma once

#include <string>

#include "tessel/SceneStack.h"
#include "tessel/View.h"

namespace club {

enum class LoadType { None, Change, Push, Pop };  // `None`: part of another screen

// How a controller's view stands in its frame when it opens as a dialog.
struct DialogStatus {
  bool touchClose = true;       // by a touch beside it
  bool withShadow = true;       // blurs what lies below
  bool unblockRaycast = false;  // lets touches through to it

  DialogOptions options() const {
    return {.mode = DialogMode::Camera,
            .touchClose = touchClose,
            .withShadow = withShadow,
            .unblockRaycast = unblockRaycast};
  }
};

class BaseCtrl : public Owner {
 public:
  // Set by a controller's constructor
  std::string viewPath;  // the view's prefab; `CtrlOf` knows it
  DialogStatus dialogStatus;
  bool withoutPop = false;  // a root of navigation: nothing remains to go back to

  // Called in this order. At every showing, before the view is there: may wait for the server.
  virtual Task<> aheadRequest(Args) { co_return; }
  // Once, with the view bound
  virtual void init(const Args&) {}
  // At every showing. Call the base first: it calls `onEnterScene`.
  virtual void refresh(const Args&);
  virtual void onEnterScene() {}
  virtual void onExitScene() {}
  // The arguments that bring the screen back as it is now. May be asked more than once.
  virtual Args getStatusData() { return {}; }
  virtual void onLoadComplete() {}  // the view is in place; waits for none of the above

  LoadType getLoadType() const { return loadType_; }

  // For whoever shows it: the scene stack, or a screen of which it is a part
  void open(LoadType how, Args args);  // calls the above as soon as there is a view
  void leave(bool told = true);        // `onExitScene` runs only if it is told
  Args status() { return initialised_ ? getStatusData() : arguments_; }
  void bind(std::shared_ptr<View> view);
  const std::shared_ptr<View>& boundView() const { return boundView_; }

 protected:
  Scope shown{this};  // listeners and tasks of one showing, begun by `onEnterScene`

 private:
  LoadType loadType_ = LoadType::None;
  std::shared_ptr<View> boundView_;
  bool initialised_ = false;
  Args arguments_;  // until it has used them
  TaskHandle opening_;

  Task<> show(Args args);
  virtual bool accept(const std::shared_ptr<View>& view) = 0;
};

template <class V>
class CtrlOf : public BaseCtrl {
 public:
  std::shared_ptr<V> view;
  CtrlOf() { viewPath = modules().prefabOf(typeid(V)); }

 private:
  bool accept(const std::shared_ptr<View>& bound) override {
    view = std::dynamic_pointer_cast<V>(bound);
    return view != nullptr;
  }
};

}  // namespace club
