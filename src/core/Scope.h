// A group of listeners and tasks that end when their view or controller is destroyed.
//
//   Scope whileShown{this};
//   whileShown.on(PlayerInfo, [this] { view->showClub(); });
//   whileShown.run(countDown(end, [this](double left) { view->showTime(left); }));
//   whileShown.clear();  // ends them earlier
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/EventSystem.h"
#include "host/NativeEvents.h"
#include "host/Owner.h"

namespace club {

class Scope final : public OwnedObject {
 public:
  explicit Scope(Owner* owner) : owner_(owner) { owner_->bind(*this); }
  Scope(const Scope&) = delete;
  ~Scope() {
    clear();
    owner_->unbind(*this);
  }

  template <class... A, class F>
  void on(const Event<A...>& event, F function) {
    if (owner_->isDestroyed()) return;
    keep(events().addEvent(event, std::move(function)));
  }
  template <class F>
  void onNativeEvent(const std::string& name, F handler) {
    if (owner_->isDestroyed()) return;
    nativeHandlers_.emplace_back(name, natevt().reg(name, std::move(handler)));
  }
  TaskHandle run(Task<> task) { return keep(owner_->run(std::move(task))); }
  TaskHandle run(std::function<Task<>()> work) { return keep(owner_->run(std::move(work))); }

  void clear() override;

 private:
  Owner* owner_;
  std::vector<std::shared_ptr<Listener>> listeners_;
  std::vector<std::pair<std::string, int>> nativeHandlers_;
  std::vector<std::shared_ptr<TaskState>> tasks_;

  void keep(std::shared_ptr<Listener> listener);
  TaskHandle keep(TaskHandle task);
};

}  // namespace club
