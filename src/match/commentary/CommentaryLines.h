// Composes the commentator's lines from recorded clips:
//
//   "N 11_098"              a footballer's name, then the clip `11_098`
//   "N (11_098 | 11_099)"   the name, then one of these clips, chosen at random
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace club::commentary {

// Without `name`, a clip is only a subtitle. Without `words`, the subtitle shows what the recording says.
struct Clip {
  std::string name, words;
  Clip(std::string name, std::string words = "") : name(std::move(name)), words(std::move(words)) {}
  Clip(const char* name) : name(name) {}
  auto operator<=>(const Clip&) const = default;
};
using Line = std::vector<Clip>;
using Placeholders = std::map<std::string, Line, std::less<>>;  // the clips for placeholders such as `N`

Line composeLine(std::string_view text, const Placeholders& placeholders);

std::string subtitleOf(const Line& line);
std::vector<Line> splitForSubtitles(const Line& line);

}  // namespace club::commentary
