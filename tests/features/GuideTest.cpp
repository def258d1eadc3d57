// The code blocks in SCREENS.md must equal the files that they name.
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <string>

namespace {

std::string read(const std::string& name) {
  std::ifstream file(std::string(PROJECT_DIR "/") + name);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(DeveloperGuide, ExamplesMatchTheCurrentCode) {
  const std::string guide = read("SCREENS.md"), fence = "```cpp ";
  int blocks = 0;
  for (size_t at = guide.find(fence); at != guide.npos; at = guide.find(fence, at), ++blocks) {
    const size_t name = at + fence.size(), code = guide.find('\n', name) + 1;
    const std::string file = guide.substr(name, code - 1 - name);
    at = guide.find("```", code);
    EXPECT_NE(read(file).find(guide.substr(code, at - code)), std::string::npos) << "out of date: " << file;
  }
  EXPECT_GT(blocks, 0);
}

}  // namespace
