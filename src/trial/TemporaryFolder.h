// A folder that is deleted at the end of its scope
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <system_error>

namespace club {

struct TemporaryFolder {
  std::string path = (std::filesystem::temp_directory_path() / "club-XXXXXX").string();
  TemporaryFolder() {
    if (!::mkdtemp(path.data())) throw std::runtime_error("can't make " + path);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;
  ~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
};

}  // namespace club
