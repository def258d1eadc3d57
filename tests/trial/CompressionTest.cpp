#include <gtest/gtest.h>

#include "trial/Compression.h"

namespace club {
namespace {

TEST(CompressedText, DecompressesToTheOriginalText) {
  std::string text;
  for (int length = 0; length < 600; ++length, text += static_cast<char>(length * 7)) {
    const std::string once = compressText(text);
    EXPECT_EQ(decompressText(once), text);
    EXPECT_EQ(once.find_first_of("\"\\\n"), once.npos) << "must not contain characters that JSON escapes";
  }
}

TEST(CompressedText, IsRejectedIfDamaged) {
  const std::string whole = compressText("a match, a match, a match");
  for (const std::string& broken :
       {std::string("{}"), std::string("packed"), "packed 99999999999 " + whole.substr(10),
        whole.substr(0, whole.size() - 6), whole + '"', "packed 3 " + whole.substr(10)})
    EXPECT_THROW(decompressText(broken), std::runtime_error) << broken;
}

}  // namespace
}  // namespace club
