#include "terminal/GameFolder.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "trial/SavedClub.h"

namespace club::terminal {
namespace {

// Explains to the player why a file operation has failed.
auto tryIn(const std::string& path, const auto& operation) {
  try {
    return operation();
  } catch (const std::filesystem::filesystem_error& problem) {
    throw std::runtime_error("Can't play in " + path + ": " + problem.code().message() + '.');
  }
}

bool isFree(const std::string& path) {
  return !std::filesystem::exists(path) ||
         (std::filesystem::is_directory(path) && std::filesystem::is_empty(path));
}

const std::string& requireOwnGame(const std::string& game) {
  if (!tryIn(game, [&] { return isFree(game); }) && !FolderLock::wasEverUsed(game) &&
      !hasSavedClub(Files(game)))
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
      lock_(tryIn(path, [&] { return std::filesystem::create_directories(path), path; })) {}

std::string GameFolder::moveGameToArchive() const {
  return tryIn(path, [&]() -> std::string {
    if (isFree(game)) return "";
    const std::string archivePath = availablePath(path + "/old");
    std::filesystem::create_directory(archivePath);
    std::filesystem::rename(game, archivePath + "/game");
    return archivePath;
  });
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
