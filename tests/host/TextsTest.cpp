#include <gtest/gtest.h>

#include "host/Texts.h"

namespace club {
namespace {

TEST(Texts, FillsThePlacesOfATextOrOfAPlainKey) {
  Texts texts;
  texts.use({{"rank", "No. {1} of {2}"}});
  EXPECT_EQ(texts.find("rank", {"3", "{1}"}), "No. 3 of {1}");
  EXPECT_EQ(texts.find("rank", {"3"}), "No. 3 of ");
  EXPECT_EQ(texts.find("Welcome, {1}!", {"Ann"}), "Welcome, Ann!");
  EXPECT_EQ(texts.find("Well played!", {"Ann"}), "Well played!");
  EXPECT_EQ(texts.find("{1}", {}), "{1}");
  EXPECT_EQ(Texts().find("rank", {"3"}), "rank(3)");
}

}  // namespace
}  // namespace club
