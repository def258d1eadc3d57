// The textures of a kit: one for the shirt, and one with the squad's names and numbers.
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
Task<Value> generateNameAndNumberTexture(NameNumType type, std::vector<NameAndNumber> squad);

// Returns where a footballer's name and number are in the texture: {u, v, w, h}. `index` is the footballer's
// place in the squad, from 1.
Value getUVWH(int index);

}  // namespace club
