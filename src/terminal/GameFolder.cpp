#include "terminal/GameFolder.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <system_error>

#include "trial/SavedClub.h"

namespace club::terminal {
namespace {

[[noreturn]] void fail(const std::string& path, int error) {
  throw std::runtime_error("Can't play in " + path + ": " + std::generic_category().message(error) + '.');
}

const std::string& createFolder(const std::string& path) {
  std::error_code error;
  std::filesystem::create_directories(path, error);
  if (error) fail(path, error.value());
  return path;
}

bool isEmpty(const std::string& folder, std::error_code& error) {
  return std::filesystem::is_directory(folder, error) && std::filesystem::is_empty(folder, error);
}

const std::string& requireOwnGame(const std::string& game) {
  std::error_code error;
  const bool isFree = !std::filesystem::exists(game, error) || isEmpty(game, error);
  if (error) fail(game, error.value());
  if (!isFree && !FolderLock::wasEverUsed(game) && !hasSavedClub(Files(game)))
    throw std::runtime_error(game + " isn't empty and holds no saved game. Choose another folder.");
  return game;
}

std::string folderFromVariable(const char* variable) {
  const char* const value = std::getenv(variable);
  return value && value[0] == '/' ? value : "";
}

}  // namespace

GameFolder::GameFolder(std::string folderPath)
    : path(std::move(folderPath)),
      game(requireOwnGame(path + "/game")),
      log(path + "/club-log.txt"),
      lock_(createFolder(path)) {}

std::string GameFolder::moveGameToArchive() const {
  std::error_code error;
  if (!std::filesystem::exists(game, error) || isEmpty(game, error)) return "";
  const std::string archivePath = availablePath(path + "/old");
  std::filesystem::create_directory(archivePath, error);
  if (!error) std::filesystem::rename(game, archivePath + "/game", error);
  if (error) fail(path, error.value());
  return archivePath;
}

std::string defaultGameFolder(int startLevel) {
  std::string data = folderFromVariable("XDG_DATA_HOME");
  if (data.empty()) {
    const std::string home = folderFromVariable("HOME");
    if (home.empty())
      throw std::runtime_error("You have no home folder. Name a folder to save the game in: ./play FOLDER");
    data = home + "/.local/share";
  }
  return data + "/club" + (startLevel > 0 ? "-level-" + std::to_string(startLevel) : "");
}

}  // namespace club::terminal
