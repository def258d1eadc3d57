// Where the player can go: every screen, dialog and way is a typed constant, and a wrong or surplus argument
// doesn't compile. `game/Screens.h` has those that one feature opens in another; those that a feature keeps
// to itself stand in its own files:
//
//   inline constexpr Scene<void(Value ids, int place)> CardDetail{"ui/controllers/cardDetail/CardDetailCtrl"};
//   inline constexpr Dialog<int(Value offer)> Purchase{"ui/controllers/itemList/ItemPurchaseCtrl"};
//
//   go(CardDetail, ids, 2);                          // over this screen, which comes back later
//   const int count = co_await ask(Purchase, offer); // over it as a dialog, and waits for what it answers
//   change(Home);                                    // and forgets all parked screens
//   back();                                          // closes the top dialog, else goes back
//
//   const auto [ids, place] = CardDetail.read(args); // in its controller
//   const Value offer = Purchase.read(args);         // where there is a single one
//
// An argument may also be a handle, a struct around a `Value record`: `Scene<void(Stage stage)>`.
//
// A `Way` asks the server first, and then perhaps opens something. It stands in the feature's own file:
//
//   Task<> openMail() {
//     const Reply mails = co_await req::mailList();
//     if (mails.success) go(MailList, mails.val);
//   }
//   WAY(Mail, openMail);
//
// What comes from data goes by path: `scenes().push(path, args)`. All of this acts at
// the end of the frame, and so inside the call where a click asks for it.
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
  const char* path;  // of its module
  enum class Kind { Scene, Dialog, Way } kind;
};

// A screen with all that it is given: what a button, a banner or a piece of advice leads to.
struct Target {
  Screen screen;
  Args args = {};
  bool changes = false;  // forgets all parked screens

  Target changing() const { return {screen, args, true}; }
  const Target& operator()() const { return *this; }  // as a table of leads asks for it
};

namespace detail {

template <class T>
T convertTo(const Value& given) {
  if constexpr (std::same_as<T, Value>)
    return given;
  else if constexpr (std::same_as<T, bool>)
    return given.isTrue();
  else if constexpr (std::same_as<T, int>)
    return given.toint();
  else if constexpr (std::same_as<T, std::string>)
    return given.text();
  else
    return T(given);
}

template <Screen::Kind is, class... A>
struct ScreenFor : Screen {
  constexpr explicit ScreenFor(const char* path) : Screen{path, is} {}

  // The last arguments may be left out, and then read as absent, 0, "" or false.
  template <class... Given>
  Target operator()(Given&&... given) const {
    static_assert(sizeof...(Given) <= sizeof...(A), "this screen takes fewer arguments");
    return [&]<size_t... I>(std::index_sequence<I...>) {
      return Target{*this,
                    Args{as<std::tuple_element_t<I, std::tuple<A...>>>(std::forward<Given>(given))...}};
    }(std::index_sequence_for<Given...>{});
  }
  operator Target() const { return {*this}; }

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
  static Value as(std::type_identity_t<T> given) {
    if constexpr (std::convertible_to<T, Value>)
      return given;
    else
      return given.record;
  }
};

}  // namespace detail

template <class Takes>
struct Scene;
template <class... A>
struct Scene<void(A...)> : detail::ScreenFor<Screen::Kind::Scene, A...> {
  using detail::ScreenFor<Screen::Kind::Scene, A...>::ScreenFor;
};

template <class TakesAndAnswers>
struct Dialog;
template <class R, class... A>
struct Dialog<R(A...)> : detail::ScreenFor<Screen::Kind::Dialog, A...> {
  using detail::ScreenFor<Screen::Kind::Dialog, A...>::ScreenFor;
};

template <class Takes>
struct Way;
template <class... A>
struct Way<void(A...)> : detail::ScreenFor<Screen::Kind::Way, A...> {
  using detail::ScreenFor<Screen::Kind::Way, A...>::ScreenFor;
};

// What isn't built yet says that it isn't open. A second tap on a way, while the server still thinks about
// the first, does nothing.
void go(Target target);
template <Screen::Kind is, class... A, class... Given>
void go(const detail::ScreenFor<is, A...>& screen, Given&&... given) {
  go(screen(std::forward<Given>(given)...));
}

template <class... A, class... Given>
void change(const Scene<void(A...)>& scene, Given&&... given) {
  go(scene(std::forward<Given>(given)...).changing());
}

Task<Value> askAndWait(Target dialog);
// Waits until the dialog has closed. One that closes without an answer (`close(value)`) answers what an
// absent value reads as.
template <class R, class... A, class... Given>
Task<R> ask(const Dialog<R(A...)>& dialog, Given&&... given) {
  return [](Target target) -> Task<R> {
    const Value answer = co_await askAndWait(std::move(target));
    if constexpr (!std::is_void_v<R>) co_return detail::convertTo<R>(answer);
  }(dialog(std::forward<Given>(given)...));
}

void back(Args args = {});  // the last screen gets these in the place of those that it saved

// What stands behind a way's constant
struct WayWork : Shared {
  virtual Task<> go(Args args) = 0;
};
template <const auto& way, auto work>
struct WayBy : WayWork {
  Task<> go(Args args) override { return std::apply(work, way.readAll(args)); }
};
template <const auto& way, auto work>
WayBy<way, work> WayModule();
struct WayPath {  // for those who need to tell ways from screens
  std::string_view path;
};

}  // namespace club

// An edition's own one names its flag last.
#define WAY(way, work, ...)                                                                         \
  REGISTER_MODULE(decltype(::club::WayModule<way, work>()), (way).path __VA_OPT__(, ) __VA_ARGS__); \
  REGISTER(::club::WayPath, {(way).path})
