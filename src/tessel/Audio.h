// Named sound players that outlive the screens. The volume is the product of the clip's, the player's and the
// global volume. The settings screen saves the last two on the device.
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

// Sent when a clip has ended, with the name of its player:
//
//   whileShown.on(SoundEnded, [this](const std::string& player) { if (player == "commentary") next(); });
inline constexpr Event<std::string> SoundEnded{"SoundEnded"};

class AudioPlayer : public AudioSource {
 public:
  // Called once: with true when the clip ends or is stopped, or with false when another clip replaces it.
  using Done = std::function<void(bool ended)>;
  void playAudio(const std::string& path, const Value& loudness = 1, Done done = {});
  // For tasks: `co_await` the end of the clip
  Deferred<bool> played(const std::string& path, double loudness = 1);
  // Changes the volume of the current clip, on top of the settings. The next clip has its normal volume
  // again.
  Tween fadeTo(double factor, double seconds);
  double fade() const { return fade_; }
  void setGlobalVol(double volume);
  double getGlobalVol() const;
  void applyVolume();

 private:
  friend class Audio;
  std::string player_;
  double baseVolume_ = 1, fade_ = 1;
  std::optional<Tween> fading_;
  Done onDone_;

  void tell(const Done& done, bool ended) const;
  Task<> watch();
};

class Audio {
 public:
  static constexpr const char* music = "music";  // the settings treat all other players as sound effects

  std::shared_ptr<AudioPlayer> getPlayer(const std::string& name = music);  // creates the player if necessary
  void setGlobalVol(double volume);
  double getGlobalVol() const;

  // The settings screen calls these when the user changes a switch or a slider.
  void setAudioOnOff(const std::string& kind, bool on);
  void setAudioVolume(const std::string& kind, double volume);

 private:
  std::map<std::string, std::weak_ptr<AudioPlayer>> players_;

  std::vector<std::shared_ptr<AudioPlayer>> playersOfKind(const std::string& kind) const;
};

Audio& audio();
// Settings that were never changed count as 1: on, and at full volume
double valueOrOne(const Value& setting);

}  // namespace club
