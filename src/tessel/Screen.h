// Constants for screens and dialogs, and functions that open them:
//
//   inline constexpr Scene<void(Value pcid, int kind)> TrainingDrill{
//       "ui/controllers/training/TrainSceneCtrl"};
//   inline constexpr Dialog<int(Value offer)> Purchase{"ui/controllers/itemList/ItemPurchaseCtrl"};
//
//   go(TrainingDrill, pcid, 2);                      // opens a screen above the current one
//   const int count = co_await ask(Purchase, offer); // opens a dialog and waits for its answer
//   change(Home);                                    // opens a screen, and frees the memory of earlier ones
//   back();                                          // closes the top dialog, or goes back
//
//   const auto [pcid, kind] = TrainingDrill.read(args); // in the screen's controller
//
// A route is a function that can ask the server before it opens a screen:
//
//   Task<> openSettings() {
//     const Reply settings = co_await setting();
//     if (settings.success) go(SettingsDialog, settings.val);
//   }
//   ROUTE(Settings, openSettings);
#pragma once

#include <concepts>
#include <string>
#include <tuple>
#include <utility>

#include "host/Modules.h"
#include "host/Task.h"
#include "libs/Value.h"

namespace club {

struct Screen {
  const char* path;
  enum class Kind { Scene, Dialog, Route } kind;
};

struct ScreenCall {
  Screen screen;
  Args args = {};
  bool freesEarlierScreens = false;

  ScreenCall freeingEarlierScreens() const { return {screen, args, true}; }
  // Allows a `ScreenCall` instead of a function that returns one
  const ScreenCall& operator()() const { return *this; }
};

namespace detail {

// Other types are models with a member `record`, which they can be constructed from.
template <class T>
T convertTo(const Value& value) {
  if constexpr (std::same_as<T, Value>)
    return value;
  else if constexpr (std::same_as<T, bool>)
    return value.isTruthy();
  else if constexpr (std::same_as<T, int>)
    return value.toint();
  else if constexpr (std::same_as<T, std::string>)
    return value.text();
  else
    return T(value);
}

template <Screen::Kind screenKind, class... A>
struct TypedScreen : Screen {
  constexpr explicit TypedScreen(const char* path) : Screen{path, screenKind} {}

  // Trailing arguments may be omitted.
  template <class... Given>
  ScreenCall operator()(Given&&... arguments) const {
    static_assert(sizeof...(Given) <= sizeof...(A), "this screen takes fewer arguments");
    return [&]<size_t... I>(std::index_sequence<I...>) {
      return ScreenCall{
          *this, Args{as<std::tuple_element_t<I, std::tuple<A...>>>(std::forward<Given>(arguments))...}};
    }(std::index_sequence_for<Given...>{});
  }
  operator ScreenCall() const { return {*this}; }

  std::tuple<A...> readAll(const Args& args) const {
    return [&]<size_t... I>(std::index_sequence<I...>) {
      return std::tuple<A...>{convertTo<A>(args[I])...};
    }(std::index_sequence_for<A...>{});
  }
  auto read(const Args& args) const {
    if constexpr (sizeof...(A) == 1)
      return std::get<0>(readAll(args));
    else
      return readAll(args);
  }

 private:
  template <class T>
  static Value as(std::type_identity_t<T> value) {
    if constexpr (std::convertible_to<T, Value>)
      return value;
    else
      return value.record;
  }
};

}  // namespace detail

template <class Takes>
struct Scene;
template <class... A>
struct Scene<void(A...)> : detail::TypedScreen<Screen::Kind::Scene, A...> {
  using detail::TypedScreen<Screen::Kind::Scene, A...>::TypedScreen;
};

template <class TakesAndAnswers>
struct Dialog;
template <class R, class... A>
struct Dialog<R(A...)> : detail::TypedScreen<Screen::Kind::Dialog, A...> {
  using detail::TypedScreen<Screen::Kind::Dialog, A...>::TypedScreen;
};

template <class Takes>
struct Route;
template <class... A>
struct Route<void(A...)> : detail::TypedScreen<Screen::Kind::Route, A...> {
  using detail::TypedScreen<Screen::Kind::Route, A...>::TypedScreen;
};

// Shows a message if the screen doesn't exist.
void go(ScreenCall target);
template <Screen::Kind screenKind, class... A, class... Given>
void go(const detail::TypedScreen<screenKind, A...>& screen, Given&&... arguments) {
  go(screen(std::forward<Given>(arguments)...));
}

template <class... A, class... Given>
void change(const Scene<void(A...)>& scene, Given&&... arguments) {
  go(scene(std::forward<Given>(arguments)...).freeingEarlierScreens());
}

Task<Value> openAndWaitForAnswer(ScreenCall dialog);
// Opens a dialog, and returns its answer.
template <class R, class... A, class... Given>
Task<R> ask(const Dialog<R(A...)>& dialog, Given&&... arguments) {
  return [](ScreenCall target) -> Task<R> {
    const Value answer = co_await openAndWaitForAnswer(std::move(target));
    if constexpr (!std::is_void_v<R>) co_return detail::convertTo<R>(answer);
  }(dialog(std::forward<Given>(arguments)...));
}

void back(Args args = {});

struct RouteHandler : SharedObject {
  virtual Task<> go(Args args) = 0;
};
template <const auto& route, auto work>
struct RouteHandlerFor : RouteHandler {
  Task<> go(Args args) override { return std::apply(work, route.readAll(args)); }
};
template <const auto& route, auto work>
RouteHandlerFor<route, work> routeHandlerType();
struct RoutePath {
  std::string_view path;
};

}  // namespace club

// Registers a route. To replace it in one edition, pass the edition's flag as the last argument.
#define ROUTE(route, work, ...)                                      \
  REGISTER_MODULE(decltype(::club::routeHandlerType<route, work>()), \
                  (route).path __VA_OPT__(, ) __VA_ARGS__);          \
  REGISTER(::club::RoutePath, {(route).path})
