// Compresses long texts in a club's state, because the whole state is saved after every change.
//
//   record.set("match", compressed(writeJson(match)));
//   readJson(decompress(record["match"].text()));
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string compressed(std::string_view text);
std::string decompress(std::string_view text);  // throws if the text isn't compressed
bool isCompressed(std::string_view text);

}  // namespace club
