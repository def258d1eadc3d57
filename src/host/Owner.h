// The base class of scene objects and controllers. Destroying one ends its tasks and listeners.
#pragma once

#include <memory>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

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
  void end();

 private:
  bool isDestroyed_ = false;
  std::vector<std::shared_ptr<TaskState>> tasks_;
  std::vector<Bound*> boundObjects_;
};

template <class T>
bool alive(const std::shared_ptr<T>& held) {
  return held && !held->isDestroyed();
}

}  // namespace club
