// JSON text to values and back.
#pragma once

#include <string>
#include <string_view>

#include "libs/Value.h"

namespace club {

struct JsonLimits {
  size_t bytes = 64 << 20;
  size_t depth = 100;
  size_t values = 1'000'000;  // as a few bytes of text make a value of a hundred
};

// Text that is not JSON, or beyond the limits, reads as absent and `error` tells why and where. A null reads
// as absent too. Never throws.
Value readJson(std::string_view text, std::string* error = nullptr, JsonLimits limits = {});

// The same text with a sign in the place of each character that was cut in two.
std::string validUtf8(std::string_view text);

// Keys become texts, and what JSON can't hold (shared objects, endless numbers) becomes null. Throws a
// ValueError for a record that holds itself.
std::string writeJson(const Value& value);

}  // namespace club
