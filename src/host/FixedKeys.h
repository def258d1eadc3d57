// Fixed keys for buttons in the terminal. Other buttons get the next free number, which depends on what else the
// page shows.
//
//   KEYS({"HomeCanvas/btnStore", "10"}, {"noteMenu/tactics", "t"});
//
// "HomeCanvas/btnStore" means an object `btnStore` inside `HomeCanvas`, as in `LABELS`.
#pragma once

#include <string_view>

#include "libs/Registered.h"

namespace club {

struct ObjectKey {
  std::string_view object, key;
};

}  // namespace club

#define KEYS(...) REGISTER(::club::ObjectKey, __VA_ARGS__)
