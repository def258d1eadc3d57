// The running tasks of a session, and what each of them waits for.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "host/Task.h"

namespace club {

class Tasks;

struct RequestFailed {};  // thrown to a task that `stopsWithoutReply`, where the server refuses what it asks

class TaskState : public std::enable_shared_from_this<TaskState> {
 public:
  TaskState(Tasks& tasks, std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner);
  void resume(std::coroutine_handle<> from);
  void stop();                // at once, or at its next wait if it is just running
  void bindTo(Owner* owner);  // in the place of the one that it has
  bool isOwnedBy(const Owner* owner) const { return owner_ == owner; }
  bool done() const { return !task_; }

  bool stopsWithoutReply = false;

 private:
  friend class Tasks;
  Tasks& tasks_;
  std::function<Task<>()> work_;  // holds what a lambda captured
  std::optional<Task<>> task_;
  Owner* owner_;
  std::shared_ptr<Owner> keptOwner_;  // what a task works on stays valid as long as the task
  size_t index_ = 0;                  // among the running tasks
  bool isRunning_ = false, isStopped_ = false;

  void finish();
};

class Tasks {
 public:
  ~Tasks() { stopAll(); }
  // The work or the task that it would give.
  TaskHandle start(std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner);
  void stopAll();

  void sleep(TaskState& task, std::coroutine_handle<> waiting, const Wait& wait);
  void resumeForFrame();  // those that waited for a frame or for seconds
  void resumeAtFrameEnd();
  bool hasEndedFrame(int64_t frame) const { return lastEndedFrame_ == frame; }
  size_t running() const { return tasks_.size(); }

 private:
  friend class TaskState;
  struct WaitingTask {
    std::shared_ptr<TaskState> task;
    std::coroutine_handle<> waiting;
    Clock clock;
    double due;
    int64_t since;  // a wait for a frame never ends in the frame in which it began
  };
  std::vector<std::shared_ptr<TaskState>> tasks_;
  std::vector<WaitingTask> waitingForFrame_, waitingForFrameEnd_, awake_;
  int64_t lastEndedFrame_ = -1;

  void wake(std::vector<WaitingTask>& sleepers, int64_t frame);
  void forget(TaskState& task);
};

}  // namespace club
