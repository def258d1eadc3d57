#include "tessel/Audio.h"

#include <cmath>

#include "host/Assets.h"
#include "host/Session.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct Settings {
  StoreKey isOn, volume;
};
constexpr Settings musicSettings{stored::IsMusicOn, stored::MusicVolume};
constexpr Settings effectSettings{stored::AreSoundEffectsOn, stored::SoundEffectVolume};

// All other kinds are sound effects.
const Settings& settingsOf(const std::string& kind) {
  return kind == Audio::music ? musicSettings : effectSettings;
}

std::string volumeKey(const std::string& player) { return "keyAudioGlobalVolume_" + player; }

}  // namespace

Audio& audio() { return service<Audio>(); }
double valueOrOne(const Value& setting) { return setting.isAbsent() ? 1 : setting.num(); }

// ---- A single player ----

void AudioPlayer::playAudio(const std::string& path, const Value& loudness, DoneCallback done) {
  baseVolume_ = loudness.isAbsent() ? 1 : loudness.num();
  if (fadeTween_) fadeTween_->kill();
  fadeFactor_ = 1;
  applyVolume();
  runDoneCallback(std::exchange(onDone_, std::move(done)), false);
  stop();
  spokenText.clear();
  mustReportEnd_ = true;  // even for a missing clip, so that no caller waits forever
  if (!assets().has(path)) return;
  clip = path;
  play();
}

Deferred<bool> AudioPlayer::playToEnd(const std::string& path, double loudness) {
  const Deferred<bool> finished;
  playAudio(path, loudness, [finished](bool isComplete) { finished.give(isComplete); });
  return finished;
}

Tween AudioPlayer::fadeTo(double factor, double seconds) {
  if (fadeTween_) fadeTween_->kill();
  fadeTween_ =
      tween(*this, seconds, Ease::Linear).onProgress([this, from = fadeFactor_, factor](double progress) {
        fadeFactor_ = std::lerp(from, factor, progress);
        applyVolume();
      });
  return *fadeTween_;
}

void AudioPlayer::setGlobalVol(double volume) {
  cache().setLocalData(volumeKey(audioPlayerName_), volume, Persistence::Preference);
  applyVolume();
}

double AudioPlayer::getGlobalVol() const { return valueOrOne(cache().get(volumeKey(audioPlayerName_))); }
void AudioPlayer::applyVolume() {
  volume = baseVolume_ * fadeFactor_ * getGlobalVol() * audio().getGlobalVol();
}

void AudioPlayer::runDoneCallback(const DoneCallback& done, bool isComplete) const {
  if (done) runSafely(objectName, [&] { done(isComplete); });
}

Task<> AudioPlayer::reportClipEnds() {
  while (true) {
    const bool isBusy = isPlaying() || isPaused();
    if (!isBusy && mustReportEnd_) {
      mustReportEnd_ = false;
      const DoneCallback done = std::exchange(onDone_, {});
      runSafely(objectName, [this] { send(AudioPlayerFinished, audioPlayerName_); });
      runDoneCallback(done, true);
    }
    mustReportEnd_ |= isBusy;
    co_await nextFrame();
  }
}

// ---- All players ----

std::shared_ptr<AudioPlayer> Audio::getPlayer(const std::string& name) {
  if (auto player = audioPlayers_[name].lock(); isAlive(player)) return player;
  const auto player = make<AudioPlayer>();
  player->objectName = "AudioManager:" + name;
  player->audioPlayerName_ = name;
  player->lifetime = Lifetime::UntilRestart;
  stage().root().add(player);
  audioPlayers_[name] = player;

  const Settings& settings = settingsOf(name);
  player->setGlobalVol(valueOrOne(settings.isOn.get()) == 1 ? valueOrOne(settings.volume.get()) : 0);
  player->run(player->reportClipEnds());
  return player;
}

std::vector<std::shared_ptr<AudioPlayer>> Audio::audioPlayersOfKind(const std::string& kind) const {
  std::vector<std::shared_ptr<AudioPlayer>> players;
  for (const auto& [name, weakPlayer] : audioPlayers_)
    if (auto player = weakPlayer.lock(); (name == music) == (kind == music) && isAlive(player))
      players.push_back(player);
  return players;
}

void Audio::setGlobalVol(double volume) {
  stored::MasterVolume.set(volume);
  for (const auto& [name, weakPlayer] : audioPlayers_)
    if (const auto player = weakPlayer.lock(); isAlive(player)) player->applyVolume();
}

double Audio::getGlobalVol() const { return valueOrOne(stored::MasterVolume.get()); }

void Audio::setAudioOnOff(const std::string& kind, bool on) {
  for (const auto& player : audioPlayersOfKind(kind))
    player->setGlobalVol(on ? valueOrOne(settingsOf(kind).volume.get()) : 0);
}

void Audio::setAudioVolume(const std::string& kind, double volume) {
  // Unlike in `getPlayer`, a switch that was never set counts as off. This is intended.
  if (settingsOf(kind).isOn.get() != 1) return;
  for (const auto& player : audioPlayersOfKind(kind)) player->setGlobalVol(volume);
}

}  // namespace club
