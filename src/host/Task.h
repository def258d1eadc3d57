// Work that spans several frames, written as ordinary sequential code:
//
//   Task<> blink() {
//     while (true) {
//       lamp->show(!lamp->isShown());
//       co_await seconds(0.5);
//     }
//   }
//   run(blink());  // the task ends when this view is destroyed
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "host/Time.h"

namespace club {

class Owner;
class TaskState;

template <class T = void>
class Task;

struct PromiseBase {
  TaskState* task = nullptr;
  std::coroutine_handle<> caller;
  std::exception_ptr error;

  std::suspend_always initial_suspend() noexcept { return {}; }
  void unhandled_exception() { error = std::current_exception(); }
  struct FinalAwaiter {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> finished) noexcept {
      return finished.promise().caller ? finished.promise().caller : std::noop_coroutine();
    }
    void await_resume() noexcept {}
  };
  FinalAwaiter final_suspend() noexcept { return {}; }
};

template <class T>
struct TaskPromise : PromiseBase {
  std::optional<T> result;
  Task<T> get_return_object();
  void return_value(T value) { result = std::move(value); }
};

template <>
struct TaskPromise<void> : PromiseBase {
  Task<void> get_return_object();
  void return_void() {}
};

template <class T>
class [[nodiscard("a task does nothing until it is run or awaited")]] Task {
 public:
  using promise_type = TaskPromise<T>;
  using Handle = std::coroutine_handle<promise_type>;

  explicit Task(Handle handle) : handle_(handle) {}
  Task(Task&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Task& operator=(Task&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Task() {
    if (handle_) handle_.destroy();
  }

  struct Awaiter {
    Handle callee;
    bool await_ready() { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> caller) {
      callee.promise().task = caller.promise().task;
      callee.promise().caller = caller;
      return callee;
    }
    T await_resume() {
      if (callee.promise().error) std::rethrow_exception(callee.promise().error);
      if constexpr (!std::is_void_v<T>) return std::move(*callee.promise().result);
    }
  };
  Awaiter operator co_await() && { return {handle_}; }
  Handle handle() const { return handle_; }

 private:
  Handle handle_;
};

template <class T>
Task<T> TaskPromise<T>::get_return_object() {
  return Task<T>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}
inline Task<void> TaskPromise<void>::get_return_object() {
  return Task<void>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}

// Assigning a new task stops the old one. Destroying the handle doesn't stop its task.
class TaskHandle {
 public:
  TaskHandle() = default;
  explicit TaskHandle(std::shared_ptr<TaskState> task) : task_(std::move(task)) {}
  TaskHandle(TaskHandle&&) = default;
  TaskHandle& operator=(TaskHandle&& other) noexcept;
  bool isRunning() const;
  void stop();
  const std::shared_ptr<TaskState>& task() const { return task_; }

 private:
  std::shared_ptr<TaskState> task_;
};

TaskHandle launch(Task<> task, Owner* owner = nullptr);
// Keeps the captures of `work` in memory until the task ends.
TaskHandle launch(std::function<Task<>()> work, Owner* owner = nullptr);

enum class Until { NextFrame, EndOfFrame };
struct Wait {
  Until until;
  double seconds = 0;
  Clock clock = Clock::Game;
  bool isDone = false;
  bool await_ready() const { return isDone; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> coroutine) {
    sleep(coroutine.promise().task, coroutine);
  }
  void await_resume() const {}

 private:
  void sleep(TaskState* task, std::coroutine_handle<> coroutine) const;
};
inline Wait nextFrame() { return {Until::NextFrame}; }
inline Wait seconds(double time, Clock clock = Clock::Game) { return {Until::NextFrame, time, clock}; }
Wait waitForEndOfFrame();      // doesn't wait if this frame is already ending
Wait waitForNextEndOfFrame();  // if this frame is already ending, waits for the end of the next frame

// Await this to give the current task another owner.
struct TaskOwnerChange {
  Owner* owner;
  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> coroutine) {
    move(coroutine.promise().task);
    return false;
  }
  void await_resume() const {}

 private:
  void move(TaskState* task) const;
};

class WaitingTasks {
 public:
  void sleep(TaskState* task, std::coroutine_handle<> coroutine);
  void wake();

 private:
  std::vector<std::pair<std::weak_ptr<TaskState>, std::coroutine_handle<>>> waitingTasks_;
};

// A value that a callback supplies later, such as the player's answer in a dialog:
//
//   Deferred<bool> sure;
//   box->onConfirm = [sure] { sure.give(true); };
//   if (co_await sure) ...
template <class T>
class Deferred {
  struct State : WaitingTasks {
    std::optional<T> value;
  };

 public:
  // Resumes the waiting tasks before it returns. Only the first call has an effect.
  void give(T value) const {
    if (state_->value) return;
    state_->value = std::move(value);
    state_->wake();
  }
  bool hasValue() const { return state_->value.has_value(); }

  struct Awaiter {
    std::shared_ptr<State> state;
    bool await_ready() const { return state->value.has_value(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> coroutine) {
      state->sleep(coroutine.promise().task, coroutine);
    }
    T await_resume() const { return *state->value; }
  };
  Awaiter operator co_await() const { return {state_}; }

 private:
  std::shared_ptr<State> state_ = std::make_shared<State>();
};

namespace detail {
template <class T>
constexpr bool outlives = !std::is_reference_v<T> && !std::is_same_v<std::remove_cv_t<T>, std::string_view>;
// `First` may be a reference, because it is the type of `*this` in a member function. `CodeRulesTest` finds other tasks
// whose first argument is a reference.
template <class... A>
struct OutlivesCall : std::true_type {};
template <class First, class... Rest>
struct OutlivesCall<First, Rest...>
    : std::bool_constant<(outlives<First> || std::is_lvalue_reference_v<First>) && (outlives<Rest> && ...)> {
};
}  // namespace detail

}  // namespace club

template <class T, class... Arguments>
struct std::coroutine_traits<club::Task<T>, Arguments...> {
  static_assert(club::detail::OutlivesCall<Arguments...>::value,
                "a task takes its arguments by value: the caller's may be gone");
  using promise_type = club::TaskPromise<T>;
};
