#include "match/commentary/CommentaryLines.h"

#include <algorithm>
#include <cctype>

#include "core/Tables.h"
#include "libs/Text.h"
#include "playback/Ground.h"

namespace club::commentary {
namespace {

std::string_view nextToken(std::string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  const size_t length = std::max<size_t>(1, text.find_first_of(" (|)"));
  const std::string_view token = text.substr(0, length);
  text.remove_prefix(token.size());
  return token;
}

Line readChoice(std::string_view& text, const Placeholders& placeholders) {
  std::vector<Line> alternatives(1);
  const auto add = [&](const Line& clips) {
    alternatives.back().insert(alternatives.back().end(), clips.begin(), clips.end());
  };
  for (std::string_view token = nextToken(text); !token.empty() && token != ")"; token = nextToken(text)) {
    if (token == "|")
      alternatives.emplace_back();
    else if (token == "(")
      add(readChoice(text, placeholders));
    else if (const auto placeholder = placeholders.find(token); placeholder != placeholders.end())
      add(placeholder->second);
    else
      add({std::string(token)});
  }
  return playback::pick(alternatives);
}

// Formations, scores (`2v1`) and names (`..._n`, or `..._p` if they are shouted) are part of the clip's name.
std::string wordsOf(const std::string& clip) {
  if (const Value recordedWords = tables()["CommentaryClips"][clip]; !recordedWords.isAbsent())
    return recordedWords.text();

  constexpr std::string_view formation = "formation_";
  if (clip.starts_with(formation))
    return tables().row("Formation", clip.substr(formation.size()))["name"].text();
  if (clip.ends_with("_n")) return clip.substr(0, clip.size() - 2);
  if (clip.ends_with("_p")) return clip.substr(0, clip.size() - 2) + '!';
  if (const size_t v = clip.find('v'); v != clip.npos) return clip.substr(0, v) + '-' + clip.substr(v + 1);
  return clip;
}

bool endsSentence(const std::string& text) {
  return text.empty() || std::string_view(".!?").find(text.back()) != std::string_view::npos;
}

std::string wordsOf(const Line& line) {
  constexpr std::string_view sides[] = {"homeTeam", "awayTeam"};
  std::string subtitle;
  for (const Clip& clip : line) {
    const std::string words = clip.words.empty() ? wordsOf(clip.name) : clip.words;
    if (words.empty()) continue;
    const bool isSentenceStart = endsSentence(subtitle);
    const bool isSentence =
        clip.words.empty() && tables()["CommentaryClips"].has(clip.name) && words == ucfirst(words);
    if (!isSentenceStart && isSentence) subtitle += '.';
    // "It ends 5-0: our side take the win"
    if (!isSentenceStart && std::ranges::count(sides, clip.name) > 0 &&
        std::isdigit(static_cast<unsigned char>(subtitle.back())))
      subtitle += ':';
    subtitle += (subtitle.empty() ? "" : " ") + (isSentenceStart ? ucfirst(words) : words);
  }
  return subtitle;
}

}  // namespace

Line composeLine(std::string_view text, const Placeholders& placeholders) {
  return readChoice(text, placeholders);
}

std::string subtitleOf(const Line& line) {
  const std::string words = wordsOf(line);
  return endsSentence(words) ? words : words + '.';
}

std::vector<Line> splitForSubtitles(const Line& line) {
  constexpr size_t maxSize = 150;  // in bytes; fills two rows of a small terminal
  std::vector<Line> passages(1);
  Line sentence;
  for (const Clip& clip : line) {
    sentence.push_back(clip);
    if (&clip != &line.back() && !endsSentence(wordsOf(sentence))) continue;
    Line joined = passages.back();
    joined.insert(joined.end(), sentence.begin(), sentence.end());
    if (!passages.back().empty() && subtitleOf(joined).size() > maxSize)
      passages.push_back(sentence);
    else
      passages.back() = joined;
    sentence.clear();
  }
  return passages;
}

}  // namespace club::commentary
