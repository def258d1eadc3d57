// Rules of the code that no compiler checks. For example, two types with the same name link without a warning
// and then crash.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <unordered_set>

#include "host/Modules.h"
#include "support/Client.h"

namespace club {
namespace {

constexpr const char* layers[] = {"libs",    "host",       "core",   "rules",    "sides",
                                  "datagen", "playback",   "tessel", "game",     "features",
                                  "match",   "distribute", "trial",  "terminal", "bots"};

// Calls `see` with every line of the client's sources, its file and its namespace, or "" in unnamed
// namespaces.
template <class See>
void readSources(See see) {
  const std::regex opens(R"(^namespace ([\w:]*) ?\{)"), closes(R"(^\}  // namespace)");
  for (const char* layer : layers)
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(std::string(PROJECT_DIR "/src/") + layer)) {
      if (!entry.is_regular_file()) continue;
      std::vector<std::string> within;
      std::ifstream file(entry.path());
      std::smatch found;
      for (std::string line; std::getline(file, line);) {
        if (std::regex_search(line, found, opens))
          within.push_back(found[1]);
        else if (std::regex_search(line, closes) && !within.empty())
          within.pop_back();
        else
          see(entry.path().string(), std::ranges::count(within, "") ? "" : join(within, "::"), line);
      }
    }
}

TEST(CodeRules, TypeNamesAreUniqueWithinEachNamespace) {
  const std::regex defines(R"(^(?:struct|class|enum class) (\w+) [^;]*$)");
  std::map<std::string, std::string> places;
  readSources([&](const std::string& file, const std::string& within, const std::string& line) {
    std::smatch found;
    if (within.empty() || !std::regex_search(line, found, defines)) return;
    const auto [first, isNew] = places.emplace(within + "::" + found[1].str(), file);
    EXPECT_TRUE(isNew) << first->first << " is defined in " << first->second << " and in " << file;
  });
  EXPECT_GT(places.size(), 100u);
}

std::vector<std::filesystem::path> filesOf(const char* folder) {
  std::vector<std::filesystem::path> files;
  for (const auto& entry :
       std::filesystem::recursive_directory_iterator(std::string(PROJECT_DIR "/src/") + folder))
    if (entry.is_regular_file()) files.push_back(entry.path());
  return files;
}

std::string textOf(const std::filesystem::path& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(CodeRules, EveryDeclaredScreenIsRegistered) {
  Client c;
  const std::regex constant(R"re(constexpr (?:Scene|Dialog|Route)<[^;{]*\{\s*"([^"]+)"\})re");
  int screens = 0;
  for (const char* folder : {"game", "features", "match"})
    for (const auto& path : filesOf(folder)) {
      if (path.filename() == "Screens.h") continue;
      const std::string text = textOf(path);
      for (std::sregex_iterator found(text.begin(), text.end(), constant), end; found != end; ++found) {
        ++screens;
        EXPECT_NE(modules().find((*found)[1].str()), nullptr) << path << ": " << (*found)[1];
      }
    }
  EXPECT_GT(screens, 10);
}

// Reads the layers below each layer from the build's `layer(game tessel rules)`.
std::map<std::string, std::set<std::string>> layersBelow() {
  const std::regex declaration(R"(layer\((\w+)([^)]*)\))"), name(R"(\w+)");
  std::map<std::string, std::set<std::string>> all = {{"emulator", {}}};
  const std::string text = textOf(PROJECT_DIR "/cmake/Client.cmake");
  for (std::sregex_iterator found(text.begin(), text.end(), declaration), end; found != end; ++found) {
    std::set<std::string>& below = all[(*found)[1]];
    const std::string direct = (*found)[2];
    for (std::sregex_iterator each(direct.begin(), direct.end(), name); each != end; ++each)
      if (const auto layer = all.find(each->str()); layer != all.end()) {
        below.insert(layer->first);
        below.insert(layer->second.begin(), layer->second.end());
      }
  }
  return all;
}

// The linker can't report a forbidden include if the header contains only constants or inline functions.
TEST(CodeRules, ALayerIncludesOnlyTheLayersBelowIt) {
  // Plain data of the simulator and of matches, which any layer may include
  const std::set<std::string> plainData = {"emulator/Version.h",  "emulator/formations/Formation.h",
                                           "emulator/libs/rng.h", "playback/Ground.h",
                                           "playback/Ids.h",      "playback/MatchFrame.h"};
  const std::regex include(R"re(#include "((\w+)/[^"]+)")re");
  const auto below = layersBelow();
  EXPECT_TRUE(below.at("features").contains("libs"));
  for (const auto& [layer, allowed] : below)
    for (const auto& path : filesOf(layer.c_str())) {
      const std::string text = textOf(path);
      for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found) {
        const std::string header = (*found)[1], from = (*found)[2];
        EXPECT_TRUE(from == layer || allowed.contains(from) || plainData.contains(header))
            << path << " includes " << header;
      }
    }
}

// If two features include each other, nobody can change one without the other. Code that both need belongs in `game`.
TEST(CodeRules, FeaturesDontIncludeEachOtherInCircles) {
  const std::regex include(R"re(#include "features/(\w+)/)re");
  std::map<std::string, std::set<std::string>> includedFeatures;
  for (const auto& path : filesOf("features")) {
    const std::string feature = path.lexically_relative(PROJECT_DIR "/src/features").begin()->string(),
                      text = textOf(path);
    for (std::sregex_iterator found(text.begin(), text.end(), include), end; found != end; ++found)
      if ((*found)[1] != feature) includedFeatures[feature].insert((*found)[1]);
  }
  EXPECT_GT(includedFeatures.size(), 10u);
  for (const auto& [middle, included] : includedFeatures)
    for (auto& [feature, direct] : includedFeatures)
      if (feature != middle && direct.contains(middle)) direct.insert(included.begin(), included.end());
  for (const auto& [feature, all] : includedFeatures)
    EXPECT_FALSE(all.contains(feature))
        << feature << " includes itself through " << join({all.begin(), all.end()}, ", ");
}

// State that a restart must forget belongs to a service (host/Session.h). These variables belong to the
// process.
TEST(CodeRules, MutableStaticVariablesMustBeOnTheAllowedList) {
  const std::set<std::string> known = {
      "all", "currentSession", "current_", "last", "newestCollector", "serviceCount", "terminalFeatures"};
  const std::regex variable(R"(^(?!using |struct |class |enum |template|concept |friend |extern |return ))"
                            R"((?!.*\bconst(?:expr|eval)?\b)[\w:<>,* ]+[ *&](\w+)(?:\{.*\}| = .*)?;$)");
  std::set<std::string> seen;
  for (const char* layer : layers)
    for (const auto& path : filesOf(layer)) {
      std::ifstream file(path);
      std::smatch found;
      for (std::string line; std::getline(file, line);) {
        const bool lasts = !line.starts_with(' ') || line.find(" static ") != line.npos;
        if (!lasts || !line.ends_with(';') || !std::regex_search(line, found, variable)) continue;
        EXPECT_TRUE(known.contains(found[1])) << path << ": " << line;
        seen.insert(found[1]);
      }
    }
  EXPECT_EQ(seen, known);
}

// A task can run longer than its caller, whose variables are gone then. The compiler checks all arguments except the
// first, which looks to it like the object of a member function.
TEST(CodeRules, TasksTakeTheirFirstArgumentByValue) {
  const std::regex takesReference(R"(\bTask<[^()]*> [\w:]+\((?:const )?[\w:<>]+ ?&)");
  readSources([&](const std::string& file, const std::string&, const std::string& line) {
    EXPECT_FALSE(std::regex_search(line, takesReference)) << file << ": " << line;
  });
}

// A misspelled field compiles, but `record["buyCuont"]` reads as 0. A correct name also occurs in a table, in a test,
// or where the code writes the field.
TEST(CodeRules, EveryFieldThatIsReadIsAlsoWritten) {
  std::multimap<std::string, std::string> reads;  // fields and places
  std::unordered_set<std::string> written;
  for (const std::string folder : {"../data", "../tests", "../src"})
    for (const auto& path : filesOf(folder.c_str())) {
      const std::string text = textOf(path);
      for (size_t start = text.find('"'), end; (end = text.find('"', start + 1)) != text.npos; start = end) {
        const std::string quoted = text.substr(start + 1, end - start - 1);
        const std::string_view before(text.data(), start);
        const bool isRead = before.ends_with("has(") || before.ends_with("take(") ||
                            (before.ends_with('[') && text[end + 1] == ']');
        if (!isRead)
          written.insert(quoted);
        else if (folder == "../src")
          reads.emplace(quoted, path.lexically_normal().string() + ':' +
                                    std::to_string(std::ranges::count(before, '\n') + 1));
      }
    }
  EXPECT_GT(reads.size(), 1000u);
  for (const auto& [field, place] : reads)
    if (!written.contains(field) && !std::filesystem::exists(PROJECT_DIR "/data/" + field + ".json"))
      ADD_FAILURE() << place << " reads \"" << field
                    << "\", but nothing writes this field. Is it misspelled? "
                    << "Otherwise, add it to a record in a test.";
}

// An index may mean another argument after the screen's arguments have changed.
TEST(CodeRules, ScreensNeverReadArgumentsByIndex) {
  for (const char* folder : {"game", "features", "match", "distribute"})
    for (const auto& path : filesOf(folder)) EXPECT_EQ(textOf(path).find("args["), std::string::npos) << path;
}

}  // namespace
}  // namespace club
