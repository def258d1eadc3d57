// texts/en.json has a text for every key that the client uses, and no others. texts/typed.json replaces texts
// that make no sense for players who type.
//
// The test finds keys in the sources, in calls such as trans("key", argument) and as whole strings in tables.
// Keys that the code puts together are listed in textKeys.txt, in the notation of a shell: day_{1..7},
// {red,yellow}Card.
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <set>

#include "libs/Json.h"
#include "libs/Text.h"

namespace club {
namespace {

const std::filesystem::path project = PROJECT_DIR;

// These look like keys of texts, but are something else.
const std::set<std::string> noKeys{"audience_track", "login_key",  "login_success",
                                   "sign_times",     "update_end", "update_start"};

std::string read(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

const Value& english() {
  static const Value texts = parseJson(read(project / "texts/en.json"));
  return texts;
}

// Functions that show a title, a content or both, and the fields of a dialog
const std::set<std::string_view> boxes{"askToConfirm", "askToRetry",   "confirmExpenseAgainIfRequired",
                                       "showAlert",    "showAlertPop", "showConfirmPop",
                                       "showToast"};
const std::set<std::string_view> partsOfBoxes{"title", "content", "button1Text", "button2Text"};

struct Call {
  std::string place, key;
  int arguments;
};

// Counts the arguments after a key, up to the closing bracket of the call.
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

// The word before `end`, ignoring spaces
std::string_view wordBefore(std::string_view text, size_t end) {
  const auto isPart = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
  while (end > 0 && text[end - 1] == ' ') --end;
  size_t start = end;
  while (start > 0 && isPart(text[start - 1])) --start;
  return text.substr(start, end - start);
}

std::string_view afterSpaces(std::string_view text) {
  return text.substr(std::min(text.size(), text.find_first_not_of(" \n")));
}

// The quoted string at the start of the text, or ""
std::string_view keyAt(std::string_view text) {
  return text.starts_with('"') ? text.substr(1, text.find('"', 1) - 1) : "";
}

void findCalls(std::string_view text, const std::string& place, std::vector<Call>& found) {
  const auto add = [&](std::string_view key, int arguments) {
    if (!key.empty()) found.push_back({place, std::string(key), arguments});
  };
  for (size_t quote = 0; (quote = text.find('"', quote)) != text.npos; ++quote) {
    const size_t sign = text.find_last_not_of(" \n", quote - 1);
    if (sign == text.npos || (text[sign] != '(' && text[sign] != '=')) continue;
    const std::string_view name = wordBefore(text, sign), key = keyAt(text.substr(quote)),
                           rest = text.substr(std::min(text.size(), quote + key.size() + 2));
    if (text[sign] == '=') {
      if (partsOfBoxes.contains(name)) add(key, 0);
    } else if (name == "trans" || name == "transstr") {
      // Otherwise textKeys.txt lists the key
      if (!afterSpaces(rest).starts_with('+')) add(key, argumentsIn(rest));
    } else if (boxes.contains(name)) {
      add(key, 0);
      if (rest.starts_with(',')) add(keyAt(afterSpaces(rest.substr(1))), 0);
    }
  }
}

const std::vector<Call>& calls() {
  static const std::vector<Call> all = [] {
    std::vector<Call> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(project / "src"))
      if (entry.is_regular_file()) findCalls(read(entry.path()), entry.path().filename(), found);
    return found;
  }();
  return all;
}

// All quoted strings in the sources
const std::set<std::string>& quoted() {
  static const std::set<std::string> all = [] {
    std::set<std::string> found;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(project / "src")) {
      std::ifstream in(entry.path());
      for (std::string line; std::getline(in, line);)
        for (size_t from = line.find('"'); from != line.npos; from = line.find('"', from)) {
          const size_t to = line.find('"', from + 1);
          if (to == line.npos) break;
          found.insert(line.substr(from + 1, to - from - 1));
          from = to + 1;
        }
    }
    return found;
  }();
  return all;
}

// Expands a pattern such as "{grass,weather}_{1..3}"
std::vector<std::string> spelledOut(const std::string& line) {
  const size_t from = line.find('{'), to = line.find('}'), dots = line.find("..", from);
  if (from == line.npos) return {line};
  std::vector<std::string> middles = split(line.substr(from + 1, to - from - 1), ","), all;
  if (dots < to) {
    middles.clear();
    for (int i = std::stoi(line.substr(from + 1)); i <= std::stoi(line.substr(dots + 2)); ++i)
      middles.push_back(std::to_string(i));
  }
  for (const std::string& end : spelledOut(line.substr(to + 1)))
    for (const std::string& middle : middles) all.push_back(line.substr(0, from) + middle + end);
  return all;
}

std::set<std::string> listedKeys() {
  std::ifstream in(project / "tests/core/textKeys.txt");
  std::set<std::string> keys;
  for (std::string line; std::getline(in, line);)
    for (const std::string& key : spelledOut(line)) keys.insert(key);
  return keys;
}

TEST(EnglishText, ExistsForEveryKey) {
  for (const std::string& key : listedKeys()) EXPECT_TRUE(english().has(key)) << "textKeys.txt: " << key;
  for (const Call& call : calls()) EXPECT_TRUE(english().has(call.key)) << call.place << ": " << call.key;
}

// Recognises keys in tables by their first word, so a removed or mistyped key is noticed.
TEST(EnglishText, EveryStringThatLooksLikeAKeyHasAnEnglishText) {
  const std::regex likeAKey(R"((\w+?)_\w*[^_])");
  std::set<std::string> beginnings;
  std::smatch found;
  for (const auto& [key, text] : english().entries())
    if (const std::string name = key.text(); std::regex_match(name, found, likeAKey))
      beginnings.insert(found[1]);
  const std::set<std::string> listed = listedKeys();
  for (const std::string& text : quoted()) {
    if (!std::regex_match(text, found, likeAKey) || !beginnings.contains(found[1]) || noKeys.contains(text))
      continue;
    const auto longer = listed.lower_bound(text);  // the code may append the rest
    EXPECT_TRUE(english().has(text) || (longer != listed.end() && longer->starts_with(text))) << text;
  }
}

TEST(EnglishText, HasNoUnusedEntries) {
  const std::set<std::string> listed = listedKeys();
  for (const auto& [key, text] : english().entries())
    EXPECT_TRUE(listed.contains(key.text()) || quoted().contains(key.text())) << key.text();
}

// All texts of en.json and of the tables
std::set<std::string> said() {
  std::set<std::string> found;
  for (const auto& [key, text] : english().entries()) found.insert(text.text());
  for (const auto& entry : std::filesystem::directory_iterator(project / "data")) {
    if (!entry.is_regular_file()) continue;
    const std::string table = read(entry.path());
    for (size_t from = table.find("\":\""); from != table.npos; from = table.find("\":\"", from)) {
      from += 3;
      found.insert(table.substr(from, table.find('"', from) - from));
    }
  }
  return found;
}

TEST(EnglishText, EveryTextAboutSwipingHasAKeyboardVersion) {
  const std::set<std::string> all = said();
  const Value typed = parseJson(read(project / "texts/typed.json"));
  std::set<std::string> retold;
  for (const auto& [key, text] : typed.entries()) {
    const std::string replaced = english().has(key) ? english()[key].text() : key.text();
    EXPECT_TRUE(all.contains(replaced)) << "unused text: " << key.text();
    retold.insert(replaced);
  }
  const std::regex ofAFinger(R"(\b([Ss]wipe|[Dd]rag)\b)");
  for (const std::string& text : all)
    if (std::regex_search(text, ofAFinger)) EXPECT_TRUE(retold.contains(text)) << text;
}

TEST(EnglishText, TheCodeSuppliesAnArgumentForEveryPlaceholder) {
  for (const Call& call : calls()) {
    const std::string text = english()[call.key].text();
    for (char number = '1'; number <= '9'; ++number)
      if (text.find(std::string{'{', number, '}'}) != std::string::npos)
        EXPECT_LE(number - '0', call.arguments) << call.place << ": " << call.key << " is \"" << text << '"';
  }
}

}  // namespace
}  // namespace club
