// A screen's background music. It continues on the next screen if both use the same group, here "BGM":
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
  MusicManager(std::string group, Playlist music) : group_(std::move(group)), playlist_(std::move(music)) {}
  void start() override;

  static void play(double volume = 0.4);
  static void stop();
  static void fadeVolume(double factor);  // multiplies the current volume by `factor`

 private:
  std::string group_;
  Playlist playlist_;
};

}  // namespace club
