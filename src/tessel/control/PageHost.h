// Shows the pages behind a screen's tabs. A page is created when the player first selects its tab, and
// reused after that.
//
//   PageHost pages;
//
//   pages.slot = view->pageSlot;
//   view->tabs->bindMenuItem("cards", [this] { pages.show(CardPage.path, {model}); });
//   void refresh() override { pages.show(CardPage.path, {model}, savedState); }
//   void onExitScene() override { pages.leave(); }
//   Value stateToSave() override { return pages.currentPageState(); }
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

  std::shared_ptr<BaseCtrl> show(const std::string& path, Args args = {}, Value savedState = {}) {
    return showAs(path, path, std::move(args), std::move(savedState));
  }
  // Use this for several pages with the same controller. `name` tells them apart.
  std::shared_ptr<BaseCtrl> showAs(const std::string& name, const std::string& path, Args args,
                                   Value savedState = {});
  std::shared_ptr<BaseCtrl> current() const { return currentPage_; }

  Value currentPageState() const { return currentPage_ ? currentPage_->currentState() : Value(); }
  void leave();

 private:
  std::unordered_map<std::string, std::shared_ptr<BaseCtrl>> pages_;  // by name
  std::shared_ptr<BaseCtrl> currentPage_;
  bool hasLeftCurrentPage_ = false;
};

}  // namespace club
