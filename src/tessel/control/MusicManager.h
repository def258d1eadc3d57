// The music behind the screens. A screen declares the music that it wants; one that comes with the same group
// of music as the last doesn't interrupt it.
//
//   Ui<MusicManager> music{this, "music", "BGM", MusicManager::Playlist{themePath, eveningPath}};
#pragma once

#include <string>
#include <vector>

#include "host/View.h"

namespace club {

class MusicManager : public View {
 public:
  using Playlist = std::vector<std::string>;  // asset paths
  MusicManager(std::string group, Playlist music) : group_(std::move(group)), music_(std::move(music)) {}
  void start() override;

  static void play(double volume = 0.4);  // the next one of the list, over and over
  static void stop();                     // the next `play` begins anywhere in the list
  static void fadeVolume(double factor);

 private:
  std::string group_;
  Playlist music_;
};

}  // namespace club
