// Runs the client's tasks, and resumes them when their wait is over.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "host/Task.h"

namespace club {

class Tasks;

struct RequestFailed {};  // thrown in tasks with `throwsIfRequestFails`

class TaskState : public std::enable_shared_from_this<TaskState> {
 public:
  TaskState(Tasks& tasks, std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner);
  void resume(std::coroutine_handle<> from);
  void stop();  // if the task is running now, stops it at the next wait
  void setOwner(Owner* owner);
  bool isOwnedBy(const Owner* owner) const { return owner_ == owner; }
  bool isDone() const { return !task_; }

  bool throwsIfRequestFails = false;

 private:
  friend class Tasks;
  Tasks& tasks_;
  std::function<Task<>()> work_;  // keeps the lambda's captures alive
  std::optional<Task<>> task_;
  Owner* owner_;
  std::shared_ptr<Owner> ownerKeepAlive_;
  size_t indexInTasks_ = 0;
  bool isExecuting_ = false, isStopRequested_ = false;

  void finish();
};

class Tasks {
 public:
  ~Tasks() { stopAll(); }
  TaskHandle start(std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner);
  void stopAll();

  void sleep(TaskState& task, std::coroutine_handle<> coroutine, const Wait& wait);
  void resumeDueTasks();
  void resumeFrameEndTasks();
  bool isFrameEnding(int64_t frame) const { return endingFrame_ == frame; }
  size_t runningCount() const { return tasks_.size(); }

 private:
  friend class TaskState;
  struct WaitingTask {
    std::shared_ptr<TaskState> task;
    std::coroutine_handle<> coroutine;
    Clock clock;
    double dueAt;
    int64_t startFrame;
  };
  std::vector<std::shared_ptr<TaskState>> tasks_;
  std::vector<WaitingTask> waitingForFrameOrTime_, waitingForFrameEnd_, tasksToCheck_;
  int64_t endingFrame_ = -1;

  void wake(std::vector<WaitingTask>& sleepers, int64_t frame);
  void forget(TaskState& task);
};

}  // namespace club
