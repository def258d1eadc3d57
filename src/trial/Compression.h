// Long texts that are kept with a club: all of it is written with every answer that changes something.
//
//   record.set("match", packed(writeJson(match)));
//   readJson(unpacked(record["match"].text()));
#pragma once

#include <string>
#include <string_view>

namespace club {

std::string packed(std::string_view text);      // a quarter as long for a match, and a text, too
std::string decompress(std::string_view text);  // throws for what isn't packed
bool isCompressed(std::string_view text);

}  // namespace club
