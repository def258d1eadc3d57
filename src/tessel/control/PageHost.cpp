#include "tessel/control/PageHost.h"

#include "libs/Debug.h"

namespace club {

std::shared_ptr<BaseCtrl> PageHost::showAs(const std::string& name, const std::string& path, Args args,
                                           Value kept) {
  auto& page = pages_[name];
  const bool isNew = !page;
  if (isNew && modules().find(path)) page = makeCtrl(path);
  if (!page) {
    echoError("there is no page " + path);
    return nullptr;
  }
  leave();
  if (current_ && current_->boundView()) current_->boundView()->hide();
  current_ = page;
  hasLeft_ = false;
  if (page->boundView()) page->boundView()->show();
  page->open(LoadType::None, std::move(args), std::move(kept));
  if (isNew) page->bind(resources().addChild<View>(*slot, page->viewPath));
  return page;
}

void PageHost::leave() {
  if (!current_ || std::exchange(hasLeft_, true)) return;
  current_->leave();
}

}  // namespace club
