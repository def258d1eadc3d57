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
  MusicManager::Playlist playlist, unplayed;
  std::optional<size_t> nextIndex;  // in `unplayed`: random at first, then the track after the last one
};

Music& music() { return service<Music>(); }

}  // namespace

void MusicManager::start() {
  Music& now = music();
  now.playlist = playlist_;
  if (now.group == group_) {
    std::erase_if(now.unplayed,
                  [&](const auto& track) { return std::ranges::find(playlist_, track) == playlist_.end(); });
    return;
  }
  now.group = group_;
  stop();
  play();
}

void MusicManager::play(double volume) {
  Music& now = music();
  if (now.unplayed.empty()) now.unplayed = now.playlist;
  if (now.unplayed.empty()) return;
  const int last = static_cast<int>(now.unplayed.size()) - 1;
  if (!now.nextIndex) now.nextIndex = static_cast<size_t>(host().random.integer(0, last));
  if (*now.nextIndex >= now.unplayed.size()) now.nextIndex = 0;
  const auto track = now.unplayed.begin() + static_cast<std::ptrdiff_t>(*now.nextIndex);
  const auto player = audio().getPlayer();
  player->playAudio(*track, volume);
  player->loop = true;
  now.unplayed.erase(track);
}

void MusicManager::stop() {
  audio().getPlayer()->stop();
  music().unplayed.clear();
  music().nextIndex.reset();
}

void MusicManager::fadeVolume(double factor) {
  if (valueOrOne(stored::IsMusicOn.get()) != 1) return;
  const auto player = audio().getPlayer();
  player->fadeTo(player->fadeFactor() * factor, fadeTime);
}

}  // namespace club
