// The pictures on a footballer's kit, which are drawn while the game runs: a shirt in the club's colours with
// its crest, and all names and numbers of a squad. They are ready at the end of a frame. As there is nothing
// to see, a picture is the record of what went into it.
//
//   const Value shirt = co_await generateBaseTexture(kit);
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

Task<Value> generateBaseTexture(Value kit);  // with its `logo`, if it has one

enum class NameNumType { NameTop = 1, NameBottom = 2 };

struct NameNum {
  std::string name;
  Value number;  // absent for his place in the squad
};
Task<Value> generateNameNumTexture(NameNumType type, std::vector<NameNum> squad);

// Where somebody's name and number lie in the squad's picture, by his place from 1: {u, v, w, h}
Value getUVWH(int index);

}  // namespace club
