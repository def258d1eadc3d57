// The folder of a saved game. Only one program can use it at a time.
//
//   const GameFolder folder(defaultGameFolder(0));  // throws an error message for the player
//   HostOptions{.folder = folder.game}
#pragma once

#include <string>

#include "host/Files.h"

namespace club::terminal {

class GameFolder {
 public:
  explicit GameFolder(std::string folderPath);

  std::string moveGameToArchive() const;

  const std::string path, game, log;

 private:
  const FolderLock lock_;
};

std::string defaultGameFolder(int startLevel);

}  // namespace club::terminal
