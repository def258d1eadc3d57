#include <gtest/gtest.h>

#include "libs/FirstLetter.h"

namespace club {
namespace {

TEST(FirstLetter, IsThePinyinInitialOfAChineseName) {
  const std::pair<const char*, const char*> cases[] = {
      {"berlin", "B"}, {"Berlin", "B"}, {"一", "Y"}, {"不", "B"}, {"三镇", "S"}, {"上海", "S"}, {"龥", "Y"},
      {"\u9FA6", "#"}, {"7", "#"},      {"Ａ", "#"}, {"é", "#"},  {"\xE4", "#"}, {"", ""}};
  for (const auto& [name, letter] : cases) EXPECT_EQ(firstLetter(name), letter) << name;
}

}  // namespace
}  // namespace club
