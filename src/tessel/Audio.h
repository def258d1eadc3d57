// Plays music and sound effects.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "host/AudioSource.h"
#include "host/Tween.h"
#include "libs/Value.h"

namespace club {

// Sent when a clip has ended, with the name of its `AudioPlayer`:
//
//   whileShown.on(AudioPlayerFinished, [this](const std::string& player) { if (player == "commentary") next(); });
inline constexpr Event<std::string> AudioPlayerFinished{"AudioPlayerFinished"};

class AudioPlayer : public AudioSource {
 public:
  // `isComplete` is false only if another clip replaced this one, not after `stop`.
  using DoneCallback = std::function<void(bool isComplete)>;
  void playAudio(const std::string& path, const Value& loudness = 1, DoneCallback done = {});
  Deferred<bool> playToEnd(const std::string& path, double loudness = 1);
  Tween fadeTo(double factor, double seconds);
  double fadeFactor() const { return fadeFactor_; }
  void setGlobalVol(double volume);
  double getGlobalVol() const;
  void applyVolume();

 private:
  friend class Audio;
  std::string audioPlayerName_;
  double baseVolume_ = 1, fadeFactor_ = 1;
  std::optional<Tween> fadeTween_;
  DoneCallback onDone_;
  bool mustReportEnd_ = false;

  void runDoneCallback(const DoneCallback& done, bool isComplete) const;
  Task<> reportClipEnds();
};

class Audio {
 public:
  static constexpr const char* music = "music";

  std::shared_ptr<AudioPlayer> getPlayer(const std::string& name = music);
  void setGlobalVol(double volume);
  double getGlobalVol() const;

  void setAudioOnOff(const std::string& kind, bool on);
  void setAudioVolume(const std::string& kind, double volume);

 private:
  std::map<std::string, std::weak_ptr<AudioPlayer>> audioPlayers_;

  std::vector<std::shared_ptr<AudioPlayer>> audioPlayersOfKind(const std::string& kind) const;
};

Audio& audio();
double valueOrOne(const Value& setting);

}  // namespace club
