#include "tessel/control/MusicManager.h"

#include <algorithm>
#include <optional>

#include "host/Host.h"
#include "tessel/Audio.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr double fadeTime = 3;  // in seconds

struct Music {
  std::string group;
  MusicManager::Playlist all, left;
  std::optional<size_t> place;
};

Music& music() { return service<Music>(); }

}  // namespace

void MusicManager::start() {
  Music& now = music();
  now.all = playlist_;
  if (now.group == group_) {
    std::erase_if(now.left,
                  [&](const auto& track) { return std::ranges::find(playlist_, track) == playlist_.end(); });
    return;
  }
  now.group = group_;
  stop();
  play();
}

void MusicManager::play(double volume) {
  Music& now = music();
  if (now.left.empty()) now.left = now.all;
  if (now.left.empty()) return;
  const int last = static_cast<int>(now.left.size()) - 1;
  if (!now.place) now.place = static_cast<size_t>(host().random.integer(0, last));
  if (*now.place >= now.left.size()) now.place = 0;
  const auto track = now.left.begin() + static_cast<std::ptrdiff_t>(*now.place);
  const auto player = audio().getPlayer();
  player->playAudio(*track, volume);
  player->loop = true;
  now.left.erase(track);
}

void MusicManager::stop() {
  audio().getPlayer()->stop();
  music().left.clear();
  music().place.reset();
}

void MusicManager::fadeVolume(double factor) {
  const Value open = stored::IsMusicOn.get();
  if (!open.isAbsent() && open != 1) return;
  const auto player = audio().getPlayer();
  player->fadeTo(player->fade() * factor, fadeTime);
}

}  // namespace club
