#include "terminal/GameFolder.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <system_error>

namespace club::terminal {
namespace {

[[noreturn]] void fail(const std::string& path, int error) {
  throw std::runtime_error("Can't play in " + path + ": " + std::generic_category().message(error) + '.');
}

const std::string& made(const std::string& path) {
  std::error_code error;
  std::filesystem::create_directories(path, error);
  if (error) fail(path, error.value());
  return path;
}

std::string folderIn(const char* variable) {
  const char* const value = std::getenv(variable);
  return value && value[0] == '/' ? value : "";
}

}  // namespace

GameFolder::GameFolder(std::string where)
    : path(std::move(where)), game(path + "/game"), log(path + "/log.txt"), lock_(made(path)) {}

void GameFolder::beginAgain() const {
  std::error_code error;
  std::filesystem::remove_all(game, error);
  if (error) fail(path, error.value());
}

std::string usualFolder(int level) {
  std::string data = folderIn("XDG_DATA_HOME");
  if (data.empty()) {
    const std::string home = folderIn("HOME");
    if (home.empty()) throw std::runtime_error("There is no home folder: name a folder to play in.");
    data = home + "/.local/share";
  }
  return data + "/club" + (level > 0 ? "-level-" + std::to_string(level) : "");
}

}  // namespace club::terminal
