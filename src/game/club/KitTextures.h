// Textures for footballers' kits, which are drawn while the game runs: a shirt in the club's colours with its
// crest, and a picture with all names and numbers of a squad. A texture is ready at the end of a frame.
// Without an engine, a texture is a record of its contents.
//
//   const Value shirt = co_await generateBaseTexture(kit);
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

Task<Value> generateBaseTexture(Value kit);  // includes the kit's `logo`, if the kit has one

enum class NameNumType { NameTop = 1, NameBottom = 2 };

struct NameAndNumber {
  std::string name;
  Value number;  // absent to use the footballer's index in the squad, from 1
};
Task<Value> generateNameNumTexture(NameNumType type, std::vector<NameAndNumber> squad);

// Returns the area of the texture that contains a footballer's name and number: {u, v, w, h}. `index` is the
// footballer's index in the squad, from 1.
Value getUVWH(int index);

}  // namespace club
