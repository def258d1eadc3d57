// The English texts, for tests of texts that players read.
#pragma once

#include <fstream>
#include <iterator>
#include <string>

#include "libs/Json.h"

namespace club {

inline Value english() {
  std::ifstream file(PROJECT_DIR "/texts/en.json");
  return parseJson(std::string(std::istreambuf_iterator<char>(file), {}));
}

}  // namespace club
