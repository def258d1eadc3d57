#include "host/Task.h"

#include <cmath>

#include "host/Owner.h"
#include "host/Session.h"
#include "host/Tasks.h"
#include "libs/Debug.h"

namespace club {

// ---- A single task ----

TaskState::TaskState(Tasks& tasks, std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner)
    : tasks_(tasks),
      work_(std::move(work)),
      task_(work_ ? work_() : std::move(task)),
      owner_(owner),
      ownerKeepAlive_(owner ? owner->weak_from_this().lock() : nullptr) {
  task_->handle().promise().task = this;
}

void TaskState::resume(std::coroutine_handle<> from) {
  if (isDone() || isStopRequested_) return;
  const auto self = shared_from_this();
  isExecuting_ = true;
  from.resume();
  isExecuting_ = false;
  if (task_->handle().done()) {
    if (const auto error = task_->handle().promise().error) logException("a task", error);
    finish();
  } else if (isStopRequested_) {
    finish();
  }
}

void TaskState::stop() {
  isStopRequested_ = true;
  if (!isExecuting_) finish();
}

void TaskState::setOwner(Owner* owner) {
  if (owner_) owner_->unbind(*this);
  owner_ = owner;
  if (owner_) owner_->bind(shared_from_this());
}

void TaskState::finish() {
  if (isDone()) return;
  // The destructors of the coroutine's variables may still use this object and the owner.
  const auto self = shared_from_this();
  const auto ownerReference = std::move(ownerKeepAlive_);
  auto top = std::exchange(task_, std::nullopt);
  if (owner_) std::exchange(owner_, nullptr)->unbind(*this);
  tasks_.forget(*this);
  top.reset();
  work_ = {};
}

// ---- All tasks ----

TaskHandle Tasks::start(std::function<Task<>()> work, std::optional<Task<>> task, Owner* owner) {
  if (owner && owner->isDestroyed()) return {};
  const auto state = std::make_shared<TaskState>(*this, std::move(work), std::move(task), owner);
  state->indexInTasks_ = tasks_.size();
  tasks_.push_back(state);
  if (owner) owner->bind(state);
  state->resume(state->task_->handle());
  return TaskHandle(state);
}

void Tasks::forget(TaskState& task) {
  const size_t index = task.indexInTasks_;
  std::swap(tasks_[index], tasks_.back());
  tasks_[index]->indexInTasks_ = index;
  tasks_.pop_back();
}

void Tasks::stopAll() {
  while (!tasks_.empty()) {
    const auto last = tasks_.back();
    last->stop();
  }
}

void Tasks::sleep(TaskState& task, std::coroutine_handle<> coroutine, const Wait& wait) {
  const Time& time = hostTime();
  auto& sleepers = wait.until == Until::EndOfFrame ? waitingForFrameEnd_ : waitingForFrameOrTime_;
  const double dueAt = wait.seconds > 0 ? time.now(wait.clock) + wait.seconds : -INFINITY;
  sleepers.push_back({task.shared_from_this(), coroutine, wait.clock, dueAt, time.frame});
}

// Resumes the tasks whose time has come and that began to wait before `frame`.
void Tasks::wake(std::vector<WaitingTask>& sleepers, int64_t frame) {
  const Time& time = hostTime();
  tasksToCheck_.swap(sleepers);
  for (WaitingTask& sleeper : tasksToCheck_) {
    if (sleeper.task->isDone()) continue;
    if (sleeper.dueAt <= time.now(sleeper.clock) && sleeper.startFrame < frame)
      sleeper.task->resume(sleeper.coroutine);
    else
      sleepers.push_back(std::move(sleeper));
  }
  tasksToCheck_.clear();
}

void Tasks::resumeDueTasks() { wake(waitingForFrameOrTime_, hostTime().frame); }

void Tasks::resumeFrameEndTasks() {
  if (waitingForFrameEnd_.empty()) return;
  endingFrame_ = hostTime().frame;
  wake(waitingForFrameEnd_, endingFrame_ + 1);
}

// ---- Starting and stopping ----

TaskHandle launch(Task<> task, Owner* owner) { return service<Tasks>().start({}, std::move(task), owner); }

TaskHandle launch(std::function<Task<>()> work, Owner* owner) {
  return service<Tasks>().start(std::move(work), {}, owner);
}

TaskHandle& TaskHandle::operator=(TaskHandle&& other) noexcept {
  if (task_ != other.task_) stop();
  task_ = std::move(other.task_);
  return *this;
}

bool TaskHandle::isRunning() const { return task_ && !task_->isDone(); }

void TaskHandle::stop() {
  if (const auto task = std::move(task_)) task->stop();
}

// ---- Waits ----

void Wait::sleep(TaskState* task, std::coroutine_handle<> coroutine) const {
  service<Tasks>().sleep(*task, coroutine, *this);
}

void TaskOwnerChange::move(TaskState* task) const { task->setOwner(owner); }

Wait waitForEndOfFrame() {
  return {.until = Until::EndOfFrame, .isDone = service<Tasks>().isFrameEnding(hostTime().frame)};
}
Wait waitForNextEndOfFrame() { return {Until::EndOfFrame}; }

void WaitingTasks::sleep(TaskState* task, std::coroutine_handle<> coroutine) {
  waitingTasks_.emplace_back(task->weak_from_this(), coroutine);
}

void WaitingTasks::wake() {
  for (const auto& [task, from] : std::exchange(waitingTasks_, {}))
    if (const auto state = task.lock()) state->resume(from);
}

}  // namespace club
