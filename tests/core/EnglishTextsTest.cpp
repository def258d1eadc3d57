// texts/en.json has a text for every key that the client asks for, and none that nobody reads.
//
// Keys are found in the sources, in calls such as trans("key", argument). Those that no call spells out,
// because the code puts them together or has them in a table, stand in textKeys.txt.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <set>

#include "libs/Json.h"

namespace club {
namespace {

const std::filesystem::path project = PROJECT_DIR;

std::string read(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

const Value& english() {
  static const Value texts = readJson(read(project / "texts/en.json"));
  return texts;
}

struct Call {
  std::string place, key;
  int arguments;
};

// The arguments that follow a key, up to the call's closing bracket.
int argumentsIn(std::string_view rest) {
  int count = 0, depth = 0;
  bool quoted = false;
  for (size_t i = 0; i < rest.size(); ++i) {
    const char c = rest[i];
    if (c == '\\') ++i;
    if (c == '"') quoted = !quoted;
    if (quoted) continue;
    if (c == '(' || c == '{' || c == '[') ++depth;
    if ((c == ')' || c == '}' || c == ']') && depth-- == 0) break;
    if (c == ',' && depth == 0) ++count;
  }
  return count;
}

const std::vector<Call>& calls() {
  static const std::vector<Call> all = [] {
    // One that goes on after its first part stands in the list.
    const std::regex call(R"re(\btrans(?:str)?\(\s*"([^"]+)"(?!\s*\+))re");
    // A title and a content, either of which may be empty
    const std::regex box(
        R"re(\b(?:show\w*Pop|showToast|alerted|retried|confirmed(?:Again)?)\(\s*"([^"]*)"(?:,\s*"([^"]*)")?)re");
    const std::regex boxPart(R"re(\.(?:title|content|button[12]Text) = "([^"]+)")re");  // of `showBox`
    std::vector<Call> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(project / "src")) {
      if (!entry.is_regular_file()) continue;
      const std::string text = read(entry.path());
      for (std::sregex_iterator at(text.begin(), text.end(), call), end; at != end; ++at)
        found.push_back(
            {entry.path().filename(), (*at)[1],
             argumentsIn(std::string_view(text).substr(static_cast<size_t>(at->position() + at->length())))});
      for (std::sregex_iterator at(text.begin(), text.end(), box), end; at != end; ++at)
        for (const size_t part : {1, 2})
          if ((*at)[part].length() > 0) found.push_back({entry.path().filename(), (*at)[part], 0});
      for (std::sregex_iterator at(text.begin(), text.end(), boxPart), end; at != end; ++at)
        found.push_back({entry.path().filename(), (*at)[1], 0});
    }
    return found;
  }();
  return all;
}

std::set<std::string> listedKeys() {
  std::ifstream in(project / "tests/core/textKeys.txt");
  std::set<std::string> keys;
  for (std::string line; std::getline(in, line);) keys.insert(line);
  return keys;
}

TEST(EnglishTexts, EveryKeyHasAText) {
  for (const std::string& key : listedKeys()) EXPECT_TRUE(english().has(key)) << "textKeys.txt: " << key;
  for (const Call& call : calls()) EXPECT_TRUE(english().has(call.key)) << call.place << ": " << call.key;
}

TEST(EnglishTexts, EveryTextHasAReader) {
  std::set<std::string> keys = listedKeys();
  for (const Call& call : calls()) keys.insert(call.key);
  for (const auto& [key, text] : english().entries()) EXPECT_TRUE(keys.contains(key.text())) << key.text();
}

TEST(EnglishTexts, NoKeyIsListedThatACallSpells) {
  const std::set<std::string> listed = listedKeys();
  for (const Call& call : calls()) EXPECT_FALSE(listed.contains(call.key)) << call.place << ": " << call.key;
}

TEST(EnglishTexts, NoPlaceStaysEmpty) {
  for (const Call& call : calls()) {
    const std::string text = english()[call.key].text();
    for (char number = '1'; number <= '9'; ++number)
      if (text.find(std::string{'{', number, '}'}) != std::string::npos)
        EXPECT_LE(number - '0', call.arguments) << call.place << ": " << call.key << " is \"" << text << '"';
  }
}

}  // namespace
}  // namespace club
