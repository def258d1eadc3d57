// A function that a controller may set on its view: `Callback<> clickCourt;`. Calling it unset does nothing.
#pragma once

#include <functional>
#include <utility>

namespace club {

template <class... A>
class Callback {
 public:
  Callback() = default;
  template <class F>
  Callback& operator=(F function) {
    function_ = std::move(function);
    return *this;
  }
  void operator()(A... arguments) const {
    // A copy, as the function may set this callback anew while it runs.
    if (const auto function = function_) function(std::move(arguments)...);
  }
  explicit operator bool() const { return static_cast<bool>(function_); }

 private:
  std::function<void(A...)> function_;
};

}  // namespace club
