// The base class of scene objects and controllers. Destroying one ends its tasks and listeners.
#pragma once

#include <memory>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

class OwnedObject {
 public:
  virtual void clear() = 0;

 protected:
  ~OwnedObject() = default;
};

class Owner : public SharedObject, public std::enable_shared_from_this<Owner> {
 public:
  ~Owner() override { end(); }
  Owner() = default;
  Owner(const Owner&) = delete;

  bool isDestroyed() const { return isDestroyed_; }
  TaskHandle run(Task<> task) { return launch(std::move(task), this); }
  TaskHandle run(std::function<Task<>()> work) { return launch(std::move(work), this); }

  void bind(std::shared_ptr<TaskState> task) { tasks_.push_back(std::move(task)); }
  void unbind(const TaskState& task);
  void bind(OwnedObject& bound) { boundObjects_.push_back(&bound); }
  void unbind(OwnedObject& bound) { std::erase(boundObjects_, &bound); }

 protected:
  void end();

 private:
  bool isDestroyed_ = false;
  std::vector<std::shared_ptr<TaskState>> tasks_;
  std::vector<OwnedObject*> boundObjects_;
};

template <class T>
bool isAlive(const std::shared_ptr<T>& object) {
  return object && !object->isDestroyed();
}

}  // namespace club
