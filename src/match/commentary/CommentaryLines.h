// What the commentators say. A row of the table `Commentary` is an occasion, and its `say` lists the lines
// for it, each as likely as the others. A line names the clips that sound one after the other:
//
//   "N 11_098"                        an athlete's name, then "takes the throw."
//   "11_175 (11_089 | team 11_090)"   one of several in this place
//
// N and team are filled in by whoever knows the match; what nobody fills in is a clip.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace club::commentary {

using Line = std::vector<std::string>;  // clips; an empty name is silent
using Names = std::map<std::string, Line, std::less<>>;

Line composed(std::string_view text, const Names& names);

// The words of a clip, and of a whole line, for those who read them.
std::string subtitleOf(const std::string& clip);
std::string subtitleOf(const Line& line);

}  // namespace club::commentary
