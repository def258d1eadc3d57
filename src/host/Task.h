// Work that takes more than one frame, written in the order in which it happens:
//
//   Task<> blink() {
//     while (true) {
//       lamp->show(!lamp->shown());
//       co_await seconds(0.5);
//     }
//   }
//   run(blink());              // a member of every view and controller; it ends with the view
//
// A task runs at once up to its first wait. One task may await another and takes its result. An error that it
// does not catch ends it and is logged. Arguments must be passed by value, as the caller's are gone after the
// first wait: the compiler refuses references.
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
class Value;

template <class T = void>
class Task;

// Every coroutine of one running task knows the task, so that a wait can put the whole of it to sleep.
struct PromiseBase {
  TaskState* task = nullptr;
  std::coroutine_handle<> caller;
  std::exception_ptr error;

  std::suspend_always initial_suspend() noexcept { return {}; }
  void unhandled_exception() { error = std::current_exception(); }
  struct ResumeCaller {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> done) noexcept {
      return done.promise().caller ? done.promise().caller : std::noop_coroutine();
    }
    void await_resume() noexcept {}
  };
  ResumeCaller final_suspend() noexcept { return {}; }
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

// A hold on a running task. Letting go of it does not stop the task; giving it another one does.
class TaskHandle {
 public:
  TaskHandle() = default;
  explicit TaskHandle(std::shared_ptr<TaskState> task) : task_(std::move(task)) {}
  TaskHandle(TaskHandle&&) = default;
  TaskHandle& operator=(TaskHandle&& other) noexcept;
  bool running() const;
  void stop();
  const std::shared_ptr<TaskState>& task() const { return task_; }

 private:
  std::shared_ptr<TaskState> task_;
};

// With an owner, the task ends when the owner does, and keeps its memory valid until then.
TaskHandle launch(Task<> task, Owner* owner = nullptr);
// A lambda lives as long as its task, so that what it captured does too.
TaskHandle launch(std::function<Task<>()> work, Owner* owner = nullptr);

// Waits. A wait puts the task to sleep; the frame wakes it.
enum class Until { NextFrame, EndOfFrame };
struct Wait {
  Until until;
  double seconds = 0;
  Clock clock = Clock::Game;
  bool isDone = false;
  bool await_ready() const { return isDone; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> waiting) {
    sleep(waiting.promise().task, waiting);
  }
  void await_resume() const {}

 private:
  void sleep(TaskState* task, std::coroutine_handle<> waiting) const;
};
inline Wait nextFrame() { return {Until::NextFrame}; }
inline Wait seconds(double time, Clock clock = Clock::Game) { return {Until::NextFrame, time, clock}; }
Wait waitForEndOfFrame();      // once a frame: a second wait in the same frame is over at once
Wait waitForNextEndOfFrame();  // always one more

// The task that awaits it goes on at once, and ends with another owner from now on, or with none.
struct EndWithOwner {
  Owner* owner;
  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> waiting) {
    move(waiting.promise().task);
    return false;
  }
  void await_resume() const {}

 private:
  void move(TaskState* task) const;
};

// An answer that comes later from a callback: a button of a dialog, a native event, the end of a clip.
//
//   Answer<bool> sure;
//   box->onConfirm = [sure] { sure.give(true); };
//   if (co_await sure) ...
template <class T>
class Deferred;

class DeferredState {
 public:
  void sleep(TaskState* task, std::coroutine_handle<> from);
  void wake();

 private:
  std::vector<std::pair<std::weak_ptr<TaskState>, std::coroutine_handle<>>> waiting_;
};

template <class T>
class Deferred {
  struct State : DeferredState {
    std::optional<T> value;
  };

 public:
  // The first answer counts, and the waiting tasks go on inside this call.
  void give(T value) const {
    if (state_->value) return;
    state_->value = std::move(value);
    state_->wake();
  }
  bool given() const { return state_->value.has_value(); }

  struct Awaiter {
    std::shared_ptr<State> state;
    bool await_ready() const { return state->value.has_value(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting) {
      state->sleep(waiting.promise().task, waiting);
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
template <class T>
constexpr bool isPlainData =
    std::is_same_v<std::remove_cvref_t<T>, Value> || std::is_same_v<std::remove_cvref_t<T>, std::string> ||
    std::is_arithmetic_v<std::remove_cvref_t<T>>;
// The first may be the object of a member function, which comes as a reference too.
template <class... A>
struct OutlivesCall : std::true_type {};
template <class First, class... Rest>
struct OutlivesCall<First, Rest...>
    : std::bool_constant<(outlives<First> || (std::is_lvalue_reference_v<First> && !isPlainData<First>)) &&
                         (outlives<Rest> && ...)> {};
}  // namespace detail

}  // namespace club

template <class T, class... Arguments>
struct std::coroutine_traits<club::Task<T>, Arguments...> {
  static_assert(club::detail::OutlivesCall<Arguments...>::value,
                "a task takes its arguments by value: the caller's may be gone");
  using promise_type = club::TaskPromise<T>;
};
