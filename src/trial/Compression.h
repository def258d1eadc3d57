// Compresses long texts in a club's state, because the whole state is saved after every change.
//
//   record.set("match", compressText(toJson(match)));
//   parseJson(decompressText(record["match"].text()));
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string compressText(std::string_view text);
std::string decompressText(std::string_view text);  // throws if the text isn't compressed
bool isCompressed(std::string_view text);

}  // namespace club
