// Where a game lives from one day to the next. Only one program at a time plays in a folder, and nothing in it
// is touched that the client hasn't made.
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

  // The game makes way for a new one. Answers the folder in which it can be played on, or "" if there was none.
  std::string archiveGame() const;

  const std::string path, game, log;

 private:
  const FolderLock lock_;
};

// The first line of a log, by which the next start knows that it may write it anew
inline constexpr const char* logHeader = "The log of a game of Club, until the next one is started here";

// Among the user's data, one for each level at which a club can begin.
std::string usualFolder(int level);

}  // namespace club::terminal
