// Screens and dialogs as typed constants, and how one leads to another. Each feature keeps the constants of
// its screens in one small header, all that other features include of it:
//
//   inline constexpr Screen<Value> Ranks{"ui/controllers/ladder/LadderRankMainCtrl"};  // takes a ladder
//
//   push(Ranks, ladder);                              // over this one, which comes back later
//   back();                                           // closes the top dialog, else goes back
//   openDialog(Rules);                                // over this one, as a dialog
//   const Value count = co_await ask(Purchase, good); // the same, and waits for what it answers
//   change(Home);                                     // and forgets all parked screens
//
// What comes from data (banners, the tutorial) goes by path: `scenes().push(path, args)`. All of this acts at
// the end of the frame, and so inside the call where a click asks for it.
#pragma once

#include <concepts>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

template <std::convertible_to<Value>... A>
struct Screen {
  const char* path;  // of its controller's module

  // The last ones may be left out.
  template <class... Given>
  Args args(Given&&... given) const {
    static_assert(sizeof...(Given) <= sizeof...(A), "this screen takes fewer arguments");
    return [&]<size_t... I>(std::index_sequence<I...>) {
      return Args{as<std::tuple_element_t<I, std::tuple<A...>>>(std::forward<Given>(given))...};
    }(std::index_sequence_for<Given...>{});
  }

 private:
  template <class T>
  static Value as(std::type_identity_t<T> given) {
    return given;
  }
};

// For those who know the path alone
void pushScreen(const std::string& path, Args args);
void changeScreen(const std::string& path, Args args);
void openDialogAt(const std::string& path, Args args);
Task<Value> askAt(std::string path, Args args);

template <class... A, class... Given>
void push(const Screen<A...>& screen, Given&&... given) {
  pushScreen(screen.path, screen.args(std::forward<Given>(given)...));
}
template <class... A, class... Given>
void change(const Screen<A...>& screen, Given&&... given) {
  changeScreen(screen.path, screen.args(std::forward<Given>(given)...));
}
template <class... A, class... Given>
void openDialog(const Screen<A...>& dialog, Given&&... given) {
  openDialogAt(dialog.path, dialog.args(std::forward<Given>(given)...));
}
// Absent if it closes without an answer. A dialog answers by `close(value)`.
template <class... A, class... Given>
Task<Value> ask(const Screen<A...>& dialog, Given&&... given) {
  return askAt(dialog.path, dialog.args(std::forward<Given>(given)...));
}
void back(Args args = {});  // the last screen gets these in the place of those that it saved

}  // namespace club
