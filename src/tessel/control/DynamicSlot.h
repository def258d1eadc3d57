// A view that creates its content when it first appears:
//
//   Ui<DynamicSlot<ChatBox>> chat{this, "chat"};
//   view->chat->regOnDynamicLoad([this](ChatBox& box) { box.showNewest(messages); });
#pragma once

#include <functional>

#include "host/Modules.h"

namespace club {

template <std::derived_from<View> Child>
class DynamicSlot : public View {
 public:
  void start() override {
    child_ = makeViewPart<Child>();
    add(child_);
    if (onLoad_) onLoad_(*child_);
  }
  void regOnDynamicLoad(std::function<void(Child&)> onLoad) {
    onLoad_ = std::move(onLoad);
    if (child_ && onLoad_) onLoad_(*child_);
  }
  std::shared_ptr<Child> getChild() const { return child_; }

 private:
  std::shared_ptr<Child> child_;
  std::function<void(Child&)> onLoad_;
};

}  // namespace club
