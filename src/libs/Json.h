// Converts JSON text to values and back.
#pragma once

#include <string>
#include <string_view>

#include "libs/Value.h"

namespace club {

struct JsonLimits {
  size_t bytes = 64 << 20;
  size_t depth = 100;
  // Limits the memory, because three bytes of text can become a value of about a hundred bytes
  size_t values = 1'000'000;
};

// Returns absent if the text isn't valid JSON or exceeds the limits. `error` then contains the reason, and
// the line if it is known. JSON's null also reads as absent. Never throws.
Value readJson(std::string_view text, std::string* error = nullptr, JsonLimits limits = {});

// Repairs broken characters in a JSON text: replaces incomplete characters and incomplete escapes such as
// \uD800 with U+FFFD, and removes stray bytes.
std::string validUtf8(std::string_view text);

// Numeric keys become texts. Values that JSON can't represent, such as objects and infinity, become null.
// Throws a ValueError if the value has more than 100 levels, for example because a record contains itself.
std::string writeJson(const Value& value);

}  // namespace club
