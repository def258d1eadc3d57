// What an object is called by those who read a screen in place of seeing it, as in the terminal. It goes by
// its name ("btnQuickMatch" reads "quick match"). Where that tells too little, the file that declares it says
// more:
//
//   WORDS({"btnRenew", "other offers"}, {"DuelStore/price", "price # points"});
//   SIGNS({"soldMark", "(sold out)"});
//
// A figure stands behind its words. A # in them is the place of any text, of how full a bar is, or of what a
// crest or a kit looks like. A sign is a picture that tells something by being there.
//
// What nobody needs to read, as the page tells it already, is left out with all that lies within:
//
//   WORDS({"DuelStore/title2", leftOut});
//
// "DuelStore/price" is a `price` anywhere within `DuelStore` and goes before a mere `price`, so names that
// others may use, too, want their place. "" says nothing: then what lies around the object speaks for it.
#pragma once

#include <string_view>

#include "libs/Registered.h"

namespace club {

struct ObjectWords {
  std::string_view object, words;
};

struct ObjectSign {
  std::string_view object, words;
};

inline constexpr std::string_view leftOut = "-";

}  // namespace club

#define WORDS(...) REGISTER(::club::ObjectWords, __VA_ARGS__)
#define SIGNS(...) REGISTER(::club::ObjectSign, __VA_ARGS__)
