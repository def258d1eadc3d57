// The crest editor and the kit editor ask the player before they discard an unsaved design. `V` is the editor's view,
// and has a label `notSaved`.
#pragma once

#include <string>

#include "core/Lang.h"
#include "game/team/EditDialogs.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ExitWarning.h"

namespace club::founding {

template <class V>
struct DesignEditor : CtrlOf<V> {
  bool onBack() override {
    if (!this->view->notSaved->isShown()) return false;
    this->run(leave());
    return true;
  }

  static std::string exitWarning() {
    const V* view = currentView<V>();
    return view && view->notSaved->isShown() ? trans("exit_unsaved_design") : "";
  }

 private:
  virtual Task<bool> save() = 0;
  Task<> leave() {
    if (co_await team::saveOrDiscard([this] { return save(); })) back();
  }
};

}  // namespace club::founding
