// Each screen's file defines labels, so two files may define the same one.
#include <gtest/gtest.h>

#include <map>

#include "host/Labels.h"
#include "terminal/Labels.h"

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
