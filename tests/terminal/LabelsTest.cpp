// Each screen's file defines labels, so two files may define the same one.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <set>

#include "host/Labels.h"
#include "terminal/Labels.h"
#include "terminal/MisplacedLabels.h"

namespace club::terminal {
namespace {

template <class Word>
std::string contradictions() {
  std::map<std::string_view, std::string_view> said;
  std::string all;
  for (const auto& [object, words] : registeredEntries<Word>()) {
    const auto [first, isNew] = said.emplace(object, words);
    if (first->second != words)
      all += std::string(object) + " is \"" + std::string(first->second) + "\" and \"" + std::string(words) +
             "\"\n";
  }
  return all;
}

TEST(ObjectLabels, NoTwoEntriesGiveTheSameObjectDifferentLabels) {
  EXPECT_GT(registeredEntries<ObjectLabel>().size(), 400u);
  EXPECT_EQ(contradictions<ObjectLabel>() + contradictions<ObjectIconLabel>(), "")
      << "Add the name of a parent: {\"DuelStore/refreshBtn\", ...}";
}

// Words that only one or two features need would be wrong on most new screens.
TEST(ObjectLabels, TheWholeGameSharesOnlyLabelsThatSeveralFeaturesNeed) {
  std::map<std::string, std::set<std::string>> foldersWith;  // by the object's name in quotes
  for (const auto& [entry, file] : readLabelFiles())
    if (file == "/terminal/Labels.cpp" && !entry.starts_with("ROLES"))
      foldersWith['"' + entry.substr(entry.find(' ') + 1) + '"'];
  EXPECT_FALSE(foldersWith.empty());
  for (const char* layer : {PROJECT_DIR "/src/features", PROJECT_DIR "/src/game", PROJECT_DIR "/src/match"})
    for (const auto& file : std::filesystem::recursive_directory_iterator(layer)) {
      if (!file.is_regular_file()) continue;
      std::ifstream stream(file.path());
      const std::string code{std::istreambuf_iterator<char>(stream), {}};
      for (auto& [name, folders] : foldersWith)
        if (code.find(name) != code.npos) folders.insert(file.path().parent_path());
    }
  for (const auto& [name, folders] : foldersWith)
    EXPECT_GE(folders.size(), 3u) << "Move " << name << " to the `LABELS` of the screens that need it.";
}

LABELS({"WordsTest/blob", "near"}, {"Within/blob", "nearer"}, {"blob", "anywhere"});

TEST(ObjectLabels, AnEntryForANearerParentTakesPrecedence) {
  const auto screen = std::make_shared<Node>(), part = std::make_shared<Node>(),
             object = std::make_shared<Node>();
  object->objectName = "blob";
  EXPECT_EQ(labelOf(*object), "anywhere");
  screen->objectName = "WordsTest";
  part->add(object);
  screen->add(part);
  EXPECT_EQ(labelOf(*object), "near");
  part->objectName = "Within";
  EXPECT_EQ(labelOf(*object), "nearer");
}

}  // namespace
}  // namespace club::terminal
