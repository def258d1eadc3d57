// The folder of a saved game. Only one program at a time uses the folder, and files of other programs stay untouched.
//
//   const GameFolder folder(usualFolder(0));  // throws an error message for the player
//   HostOptions{.folder = folder.game}
#pragma once

#include <string>

#include "host/Files.h"

namespace club::terminal {

class GameFolder {
 public:
  explicit GameFolder(std::string path);

  // Makes room for a new game. Returns the new folder of the old game, or "" if there was none.
  std::string archiveGame() const;

  const std::string path, game, log;

 private:
  const FolderLock lock_;
};

// The first line of a log shows that the next start may replace the log.
inline constexpr const char* logHeader = "The log of a game of Club, until the next one is started here";

// Returns a folder in the user's data folder. Each starting level has its own.
std::string defaultFolder(int level);

}  // namespace club::terminal
