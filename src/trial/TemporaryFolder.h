// A folder that is deleted at the end of its scope
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

namespace club {

struct TemporaryFolder {
  std::string path = (std::filesystem::temp_directory_path() / "club-XXXXXX").string();
  TemporaryFolder() {
    if (!::mkdtemp(path.data())) throw std::runtime_error("can't make " + path);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;
  ~TemporaryFolder() { std::filesystem::remove_all(path); }
};

}  // namespace club
