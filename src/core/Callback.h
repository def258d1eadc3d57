// A function that an object's owner can set, such as `Callback<int> onSelect;`. Calling an unset callback
// does nothing.
#pragma once

#include <functional>
#include <tuple>
#include <type_traits>
#include <utility>

namespace club {

// Leaves out the last arguments if the function takes fewer.
template <class F, class... A>
decltype(auto) callWithAcceptedArguments(F&& function, A&&... arguments) {
  if constexpr (std::is_invocable_v<F&, A...>) {
    return std::invoke(function, std::forward<A>(arguments)...);
  } else {
    static_assert(sizeof...(A) > 0, "this function takes other arguments");
    if constexpr (sizeof...(A) > 0)
      return [&]<size_t... I>(std::index_sequence<I...>) -> decltype(auto) {
        std::tuple<A&&...> argumentTuple(std::forward<A>(arguments)...);
        return callWithAcceptedArguments(function, std::get<I>(std::move(argumentTuple))...);
      }(std::make_index_sequence<sizeof...(A) - 1>());
  }
}

template <class... A>
class Callback {
 public:
  Callback() = default;
  template <class F>
  Callback& operator=(F function) {
    if constexpr (std::is_invocable_v<F&, A...>)
      function_ = std::move(function);
    else
      function_ = [function = std::move(function)](A... arguments) mutable {
        callWithAcceptedArguments(function, std::forward<A>(arguments)...);
      };
    return *this;
  }
  void operator()(A... arguments) const {
    // Copied, because the function may replace this callback.
    if (const auto function = function_) function(std::forward<A>(arguments)...);
  }
  explicit operator bool() const { return static_cast<bool>(function_); }

 private:
  std::function<void(A...)> function_;
};

}  // namespace club
