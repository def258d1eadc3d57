// Shows the pages behind a screen's tabs. Each page has its own controller, which is created when the player
// first selects the tab. Later the page is only hidden and shown.
//
//   PageHost pages;
//
//   pages.slot = view->pageSlot;
//   view->tabs->bindMenuItem("cards", [this] { pages.show(CardPage.path, {model}); });
//   void refresh() override { pages.show(CardPage.path, {model}, savedState); }
//   void onExitScene() override { pages.leave(); }
//   Value saveState() override { return pages.keep(); }
//
// The back key closes a screen without calling `onExitScene`. In this case the destructor closes the page.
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

  // Shows a page instead of the current one. Calls `init` if the page is new, and `refresh` every time.
  // `kept` is the page's saved state, if there is one.
  std::shared_ptr<BaseCtrl> show(const std::string& path, Args args = {}, Value kept = {}) {
    return showAs(path, path, std::move(args), std::move(kept));
  }
  // Shows a page under `name`, because several pages can have the same controller.
  std::shared_ptr<BaseCtrl> showAs(const std::string& name, const std::string& path, Args args,
                                   Value kept = {});
  std::shared_ptr<BaseCtrl> current() const { return current_; }

  Value keep() const { return current_ ? current_->currentState() : Value(); }
  void leave();  // called when the screen closes or is hidden

 private:
  std::unordered_map<std::string, std::shared_ptr<BaseCtrl>> pages_;  // by name
  std::shared_ptr<BaseCtrl> current_;
  bool hasLeft_ = false;
};

}  // namespace club
