// The requests that the client declares, read from its sources
#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <string>
#include <vector>

namespace club {

// Returns the fields of each path.
inline std::map<std::string, std::vector<std::string>> clientRequests() {
  const std::regex endpoint(R"re(Endpoint\s*\w*\{\s*"(\w+/\w*)"([^;}]*)\})re"), field(R"re("(\w+)")re");
  std::map<std::string, std::vector<std::string>> all;
  for (const char* folder : {PROJECT_DIR "/src/game", PROJECT_DIR "/src/features"})
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (!entry.is_regular_file()) continue;
      std::ifstream file(entry.path());
      const std::string text(std::istreambuf_iterator<char>(file), {});
      for (std::sregex_iterator found(text.begin(), text.end(), endpoint), end; found != end; ++found) {
        const std::string fields = (*found)[2].str();
        std::vector<std::string>& own = all[(*found)[1].str()];
        for (std::sregex_iterator each(fields.begin(), fields.end(), field); each != end; ++each)
          own.push_back((*each)[1].str());
      }
    }
  return all;
}

}  // namespace club
