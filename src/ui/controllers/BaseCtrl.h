// The base of every screen's and dialog's controller. The scene stack makes it, binds its view, and calls it
// in this order: `Init` once, `Refresh` at every showing.
#pragma once

#include "tessel/View.h"

namespace club {

class BaseCtrl : public Owner {
 public:
  virtual void Init(const Args&) {}
  virtual void Refresh(const Args&) { OnEnterScene(); }
  virtual Args GetStatusData() { return {}; }  // the arguments that bring the screen back as it is
  virtual void OnEnterScene() {}
  virtual void OnExitScene() {}
  virtual void bind(std::shared_ptr<View> view) = 0;
};

template <class V>
class CtrlOf : public BaseCtrl {
 public:
  std::shared_ptr<V> view;
  void bind(std::shared_ptr<View> bound) override { view = std::dynamic_pointer_cast<V>(bound); }
};

}  // namespace club
