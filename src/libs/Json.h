// Converts JSON text to values and back.
#pragma once

#include <string>
#include <string_view>

#include "libs/Value.h"

namespace club {

struct JsonLimits {
  size_t bytes = 64 << 20;
  size_t depth = 100;
  size_t values = 1'000'000;  // three bytes of text can become a value of about a hundred bytes
};

// Returns absent if the text isn't valid JSON or exceeds the limits; `error` then says why and where. JSON's
// null also reads as absent. Never throws.
Value readJson(std::string_view text, std::string* error = nullptr, JsonLimits limits = {});

// Replaces each incomplete character with U+FFFD.
std::string validUtf8(std::string_view text);

// Converts keys to texts. Writes null for values that JSON can't hold, such as objects and infinity. Throws a
// ValueError if a record contains itself.
std::string writeJson(const Value& value);

}  // namespace club
