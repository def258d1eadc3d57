#include "host/Owner.h"

#include "host/Tasks.h"

namespace club {

void Owner::unbind(const TaskState& task) {
  std::erase_if(tasks_, [&](const auto& bound) { return bound.get() == &task; });
}

void Owner::end() {
  isDestroyed_ = true;
  while (!boundObjects_.empty()) {
    OwnedObject* last = boundObjects_.back();
    boundObjects_.pop_back();
    last->clear();
  }
  for (const auto& task : std::exchange(tasks_, {})) task->stop();
}

}  // namespace club
