// The folder of a saved game. Only one program at a time uses the folder, and files of other programs stay
// unchanged.
//
//   const GameFolder folder(defaultFolder(0));  // throws an error message for the player
//   HostOptions{.folder = folder.game}
#pragma once

#include <string>

#include "host/Files.h"

namespace club::terminal {

class GameFolder {
 public:
  explicit GameFolder(std::string path);

  // Moves the old game to another folder, to make room for a new game. Returns the path of that folder, or ""
  // if there was no old game.
  std::string archiveGame() const;

  const std::string path, game, log;

 private:
  const FolderLock lock_;
};

// The first line of a log. The next start recognises a log by this line, and may replace it.
inline constexpr const char* logHeader = "The log of a game of Club, until the next one is started here";

// Returns a folder in the user's data folder. Each starting level has its own folder.
std::string defaultFolder(int level);

}  // namespace club::terminal
