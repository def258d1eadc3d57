// The pages behind a screen's tabs. A page is a controller of its own: made when first chosen, then hidden
// and shown.
//
//   PageHost pages;
//
//   pages.slot = view->pageSlot;
//   view->tabs->bindMenuItem("cards", [this] { pages.show(CardPage.path, {model}); });
//   void refresh() override { pages.show(CardPage.path, {model}, kept); }
//   void onExitScene() override { pages.leave(); }
//   Value keep() override { return pages.keep(); }
//
// A screen that the back key drops isn't told that it leaves; its page ends with it all the same.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "tessel/BaseCtrl.h"

namespace club {

class PageHost {
 public:
  PageHost() = default;
  PageHost(const PageHost&) = delete;
  ~PageHost() { leave(); }

  std::shared_ptr<Node> slot;

  // Leaves the page before it. The new one gets `init` the first time, and `refresh` every time. It gets back
  // what it `savedState` if its screen saved that by `saveState`.
  std::shared_ptr<BaseCtrl> show(const std::string& path, Args args = {}, Value kept = {}) {
    return showAs(path, path, std::move(args), std::move(kept));
  }
  // Several pages of one kind have names of their own.
  std::shared_ptr<BaseCtrl> showAs(const std::string& name, const std::string& path, Args args,
                                   Value kept = {});
  std::shared_ptr<BaseCtrl> current() const { return current_; }

  Value keep() const { return current_ ? current_->currentState() : Value(); }
  void leave();  // with the screen

 private:
  std::unordered_map<std::string, std::shared_ptr<BaseCtrl>> pages_;  // by name
  std::shared_ptr<BaseCtrl> current_;
  bool hasLeft_ = false;
};

}  // namespace club
