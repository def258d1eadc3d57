// Plays the sounds of the user interface: `UISoundManager::play("click")`.
#pragma once

#include <functional>
#include <string>

namespace club {

namespace CommonConstants {
inline constexpr double UISoundVolume = 0.8, UIBgmVolume = 0.6;
}

using SoundCallback = std::function<void(bool isComplete)>;

namespace UISoundManager {
void play(const std::string& name, double volume = CommonConstants::UISoundVolume, bool loop = false,
          SoundCallback done = {});
void stop();
}  // namespace UISoundManager

namespace UIBgmManager {
void play(const std::string& name, double volume = CommonConstants::UIBgmVolume, bool loop = false,
          SoundCallback done = {});
void stop();
}  // namespace UIBgmManager

}  // namespace club
