#include "core/Scope.h"

#include "host/Tasks.h"

namespace club {

void Scope::clear() {
  for (const auto& listener : std::exchange(listeners_, {})) events().removeEvent(*listener);
  for (const auto& [name, handle] : std::exchange(nativeHandlers_, {})) natevt().unreg(name, handle);
  for (const auto& task : std::exchange(tasks_, {}))
    if (task->isOwnedBy(owner_)) task->stop();  // a task can change its owner
}

void Scope::keep(std::shared_ptr<Listener> listener) { listeners_.push_back(std::move(listener)); }

TaskHandle Scope::keep(TaskHandle task) {
  std::erase_if(tasks_, [](const auto& earlier) { return earlier->isDone(); });
  if (task.isRunning()) tasks_.push_back(task.task());
  return task;
}

}  // namespace club
