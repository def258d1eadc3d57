// The lines of the commentary. Each row of the table `Commentary` is for one occasion, such as a throw-in.
// Its column `say` lists the lines to choose from. A line is a sequence of clips:
//
//   "N 11_098"                        an athlete's name, then "takes the throw."
//   "11_175 (11_089 | team 11_090)"   a choice within a line
//
// `N` and `team` are placeholders that the caller fills in. The numbers are names of clips.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace club::commentary {

// A recording, or only a subtitle if `name` is empty. If `words` is empty, the subtitle is the recording's
// text.
struct Clip {
  std::string name, words;
  Clip(std::string name, std::string words = "") : name(std::move(name)), words(std::move(words)) {}
  Clip(const char* name) : name(name) {}
  auto operator<=>(const Clip&) const = default;
};
using Line = std::vector<Clip>;
using Names = std::map<std::string, Line, std::less<>>;

Line composeLine(std::string_view text, const Names& names);

std::string subtitleOf(const Line& line);
std::vector<Line> splitForSubtitles(const Line& line);

}  // namespace club::commentary
