// Replays the fuzzer's finds. Also plays the stored matches with their operations at every wrong moment.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "emulator/HardUse.h"

namespace emulator {

TEST(InvalidOperations, LeaveTheMatchInAValidState) {
  constexpr int frames = 1000;
  for (const char* folder : {PROJECT_DIR "/tests/emulator/finds", PROJECT_DIR "/testdata"}) {
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
      std::ifstream file(entry.path());
      const std::string json(std::istreambuf_iterator<char>(file), {});
      EXPECT_NO_THROW(playHard(json, frames)) << entry.path();
    }
  }
}

}  // namespace emulator
