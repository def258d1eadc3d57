// What no compiler finds in a house of many screens: two types of one name, which link without a warning and
// then crash, and a screen's constant that leads nowhere.
#include <filesystem>
#include <fstream>
#include <regex>

#include "host/Modules.h"
#include "support/Client.h"

namespace club {
namespace {

// Calls `see` with every line of the client's sources, and the namespace it stands in; "" in unnamed ones.
template <class See>
void readSources(See see) {
  const std::regex opens(R"(^namespace ([\w:]*) ?\{)"), closes(R"(^\}  // namespace)");
  for (const char* layer :
       {"libs", "host", "core", "playback", "tessel", "game", "features", "match", "distribute", "trial"})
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

TEST(House, EveryTypeHasANameOfItsOwn) {
  const std::regex defines(R"(^(?:struct|class|enum class) (\w+) [^;]*$)");
  std::map<std::string, std::string> places;
  readSources([&](const std::string& file, const std::string& within, const std::string& line) {
    std::smatch found;
    if (within.empty() || !std::regex_search(line, found, defines)) return;
    const auto [first, isNew] = places.emplace(within + "::" + found[1].str(), file);
    EXPECT_TRUE(isNew) << first->first << " stands in " << first->second << " and in " << file;
  });
  EXPECT_GT(places.size(), 100u);
}

TEST(House, EveryScreenHasAController) {
  Client c;
  const std::regex constant(R"re(^inline constexpr Screen<.*\{"([^"]+)"\})re");
  int screens = 0;
  readSources([&](const std::string& file, const std::string&, const std::string& line) {
    std::smatch found;
    if (!std::regex_search(line, found, constant)) return;
    ++screens;
    EXPECT_NE(modules().find(found[1].str()), nullptr) << file << ": " << found[1];
  });
  EXPECT_GT(screens, 0);
}

}  // namespace
}  // namespace club
