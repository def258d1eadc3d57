// Textures for footballers' kits, which are drawn while the game runs: a shirt in the club's colours with its
// crest, and a picture with all names and numbers of a squad. They are ready at the end of a frame. Without
// an engine, a texture is a record of its contents.
//
//   const Value shirt = co_await generateBaseTexture(kit);
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

Task<Value> generateBaseTexture(Value kit);  // includes the kit's `logo`, if it has one

enum class NameNumType { NameTop = 1, NameBottom = 2 };

struct NameNum {
  std::string name;
  Value number;  // absent to use his index in the squad
};
Task<Value> generateNameNumTexture(NameNumType type, std::vector<NameNum> squad);

// The area with a footballer's name and number, by his index from 1: {u, v, w, h}
Value getUVWH(int index);

}  // namespace club
