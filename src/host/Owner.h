// The base class of scene objects and controllers. An owner may be destroyed while other code still holds a
// pointer to it. Its tasks and listeners end when it is destroyed.
#pragma once

#include <memory>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// An object that ends together with its owner, such as a set of listeners.
class Bound {
 public:
  virtual void clear() = 0;

 protected:
  ~Bound() = default;
};

class Owner : public Shared, public std::enable_shared_from_this<Owner> {
 public:
  ~Owner() override { end(); }
  Owner() = default;
  Owner(const Owner&) = delete;

  bool isDestroyed() const { return isDestroyed_; }
  TaskHandle run(Task<> task) { return launch(std::move(task), this); }
  TaskHandle run(std::function<Task<>()> work) { return launch(std::move(work), this); }

  void bind(std::shared_ptr<TaskState> task) { tasks_.push_back(std::move(task)); }
  void unbind(const TaskState& task);
  void bind(Bound& bound) { boundObjects_.push_back(&bound); }
  void unbind(Bound& bound) { std::erase(boundObjects_, &bound); }

 protected:
  void end();  // marks the object as destroyed, and ends its tasks and listeners

 private:
  bool isDestroyed_ = false;
  std::vector<std::shared_ptr<TaskState>> tasks_;
  std::vector<Bound*> boundObjects_;
};

// Checks a pointer to an object that may be destroyed: `if (alive(view)) view->refresh();`
template <class T>
bool alive(const std::shared_ptr<T>& held) {
  return held && !held->isDestroyed();
}

}  // namespace club
