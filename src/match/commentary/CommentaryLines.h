// The texts of the commentary. A row of the table `Commentary` is an occasion. Its `say` lists the possible
// lines, and one is chosen at random. A line consists of clips that play one after another:
//
//   "N 11_098"                        an athlete's name, then "takes the throw."
//   "11_175 (11_089 | team 11_090)"   a choice within a line
//
// `N` and `team` are placeholders, which the caller fills in. All other names are clips.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace club::commentary {

using Line = std::vector<std::string>;  // names of clips; "" is silent
using Names = std::map<std::string, Line, std::less<>>;

Line composed(std::string_view text, const Names& names);

// These functions return the subtitles of a clip or of a whole line.
std::string subtitleOf(const std::string& clip);
std::string subtitleOf(const Line& line);

}  // namespace club::commentary
