// Textures for kits: a shirt in the club's colours, and a picture with a squad's names and numbers. Without a
// graphics engine, a texture is a record of its contents.
//
//   const Value shirt = co_await generateBaseTexture(kit);
#pragma once

#include <string>
#include <vector>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

Task<Value> generateBaseTexture(Value kit);

enum class NameNumType { NameTop = 1, NameBottom = 2 };

struct NameAndNumber {
  std::string name;
  Value number;
};
Task<Value> generateNameNumTexture(NameNumType type, std::vector<NameAndNumber> squad);

// Returns where a footballer's name and number are in the texture: {u, v, w, h}. `index` starts at 1.
Value getUVWH(int index);

}  // namespace club
