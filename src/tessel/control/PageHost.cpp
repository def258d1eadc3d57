#include "tessel/control/PageHost.h"

#include "libs/Debug.h"

namespace club {

std::shared_ptr<BaseCtrl> PageHost::showAs(const std::string& name, const std::string& path, Args args,
                                           Value savedState) {
  auto& page = pages_[name];
  const bool isNew = !page;
  if (isNew && modules().find(path)) page = makeCtrl(path);
  if (!page) {
    echoError("there is no page " + path);
    return nullptr;
  }
  leave();
  if (currentPage_ && currentPage_->boundView()) currentPage_->boundView()->hide();
  currentPage_ = page;
  hasLeftCurrentPage_ = false;
  if (page->boundView()) page->boundView()->show();
  page->open(LoadType::None, std::move(args), std::move(savedState));
  if (isNew) page->bind(resources().addChild<View>(*slot, page->viewPath));
  return page;
}

void PageHost::leave() {
  if (!currentPage_ || std::exchange(hasLeftCurrentPage_, true)) return;
  currentPage_->leave();
}

}  // namespace club
