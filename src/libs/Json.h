// Converts JSON to values and back. Limits protect against oversized input.
#pragma once

#include <string>
#include <string_view>

#include "libs/Value.h"

namespace club {

struct JsonLimits {
  size_t bytes = 64 << 20;
  size_t depth = 100;
  size_t values = 1'000'000;
};

// If the text is invalid or exceeds the limits, returns an absent value and stores the reason in `error`. A
// null in the JSON also becomes an absent value.
Value parseJson(std::string_view text, std::string* error = nullptr, JsonLimits limits = {});

std::string repairJsonCharacters(std::string_view text);

// Throws a ValueError if lists and records are nested too deeply, for instance because one contains itself.
std::string toJson(const Value& value);

}  // namespace club
