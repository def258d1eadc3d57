// Named sound players that outlive the screens. What is heard is the clip's volume, times the player's, times
// the global one; the settings screen keeps the last two on the device.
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

// The player's name, whenever one of its clips has ended:
//
//   shown.on(SoundEnded, [this](const std::string& player) { if (player == "commentary") goOn(); });
inline constexpr Event<std::string> SoundEnded{"SoundEnded"};

class AudioPlayer : public AudioSource {
 public:
  // Told once: true when the clip came to its end or was stopped, false when another one took its place.
  using Done = std::function<void(bool ended)>;
  void playAudio(const std::string& path, const Value& loudness = 1, Done done = {});
  Deferred<bool> played(const std::string& path, double loudness = 1);  // the same, for a task
  // Turns the present clip up or down, whatever the settings do meanwhile. The next one is as loud as ever.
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
  Done done_;

  void tell(const Done& done, bool ended) const;
  Task<> watch();
};

class Audio {
 public:
  static constexpr const char* music = "music";  // all others count as sound effects in the settings

  std::shared_ptr<AudioPlayer> getPlayer(const std::string& name = music);  // made if there is none
  void setGlobalVol(double volume);
  double getGlobalVol() const;

  // The settings screen calls these whenever the player of the game changes a switch or a slider.
  void setAudioOnOff(const std::string& kind, bool on);
  void setAudioVolume(const std::string& kind, double volume);

 private:
  std::map<std::string, std::weak_ptr<AudioPlayer>> players_;

  std::vector<std::shared_ptr<AudioPlayer>> playersOfKind(const std::string& kind) const;
};

Audio& audio();
double valueOrOne(const Value& setting);  // on, and at its loudest, until the player has chosen

}  // namespace club
