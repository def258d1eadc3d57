// Where a game lives from one day to the next. Only one program at a time plays in a folder.
//
//   const GameFolder folder(usualFolder(0));  // throws one sentence for the player
//   HostOptions{.folder = folder.game}
#pragma once

#include <string>

#include "host/Files.h"

namespace club::terminal {

class GameFolder {
 public:
  explicit GameFolder(std::string path);

  void beginAgain() const;  // forgets the game

  const std::string path, game, log;

 private:
  const FolderLock lock_;
};

// Among the user's data, one for each level at which a club can begin.
std::string usualFolder(int level);

}  // namespace club::terminal
