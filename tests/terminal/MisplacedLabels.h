// Finds labels and roles that take effect on a screen of another feature.
#pragma once

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <string_view>
#include <typeinfo>

#include "bots/Explorer.h"
#include "host/Stage.h"
#include "host/View.h"
#include "terminal/Labels.h"

namespace club::terminal {

using namespace bots;

// Other features derive their own views from the views in these files.
constexpr std::string_view filesWithBaseClasses[] = {"features/lineup/LineUpCtrl.cpp",
                                                     "game/bars/InfoBar.cpp", "game/bars/MenuBar.cpp"};

// Returns "arena" for a `club::arena::GroupsView`, and "" for a `club::ItemBox`.
inline std::string namespaceOf(const Node& object) {
  constexpr std::string_view start = "N4club";  // followed by "5arena"
  const std::string name = typeid(object).name();
  if (!name.starts_with(start) || !isdigit(name[start.size()])) return "";
  size_t digitCount = 0;
  const size_t length = std::stoul(name.substr(start.size()), &digitCount);
  const std::string next = name.substr(start.size() + digitCount, length);
  return islower(next.front()) ? next : "";
}

// Returns the file of each entry, such as "/features/arena/Groups.cpp" for "LABELS table/lose".
inline std::map<std::string, std::string> readLabelFiles() {
  const std::string sources = PROJECT_DIR "/src";
  const std::regex table("\n(LABELS|ICON_LABELS|ROLES)\\("), entry("\\{\"([^\"]+)\",");
  std::map<std::string, std::string> files;
  for (const auto& file : std::filesystem::recursive_directory_iterator(sources)) {
    if (file.path().extension() != ".cpp") continue;
    std::ifstream stream(file.path());
    const std::string code{std::istreambuf_iterator<char>(stream), {}};
    for (std::sregex_iterator start(code.begin(), code.end(), table), end; start != end; ++start) {
      const std::string entries =
          code.substr(start->position(), code.find("});", start->position()) - start->position());
      for (std::sregex_iterator each(entries.begin(), entries.end(), entry); each != end; ++each)
        files[start->str(1) + ' ' + each->str(1)] = file.path().string().substr(sources.size());
    }
  }
  return files;
}

// A feature's views are in the namespace with the name of its folder. So a label in this folder must apply to an object
// inside one of these views. A label in `src/game` must apply inside a view that features share.
inline bool isMisplaced(const std::string& file, const Node& object) {
  const auto isIn = [&](std::string_view path) { return file.find(path) != std::string::npos; };
  if (isIn("/terminal/Labels.cpp") || std::ranges::any_of(filesWithBaseClasses, isIn)) return false;
  for (const Node* node = &object; node; node = node->parent())
    if (const std::string name = namespaceOf(*node); !name.empty() && isIn('/' + name + '/')) return false;
  const Node* view = &object;
  while (view->parent() && !dynamic_cast<const View*>(view)) view = view->parent();
  return isIn("/features/") || !namespaceOf(*view).empty();
}

inline void addMisplacedLabels(const Node& object, std::set<std::string>& all) {
  static const std::map<std::string, std::string> files = readLabelFiles();
  for (const std::string& entry : labelEntriesOf(object)) {
    const bool namesScreen = isupper(entry[entry.find(' ') + 1]);
    if (!namesScreen && isMisplaced(files.at(entry), object))
      all.insert(entry + " in " + files.at(entry) + " applies to " + pathWithoutNumbers(object));
  }
  for (const auto& child : object.children()) addMisplacedLabels(*child, all);
}

inline std::set<std::string> misplacedLabels() {
  std::set<std::string> all;
  addMisplacedLabels(stage().root(), all);
  return all;
}

}  // namespace club::terminal
