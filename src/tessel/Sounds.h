// Plays the sounds of the user interface by file name: `UISoundManager::play("click")`. `UISoundManager` and
// `UIBgmManager` each play one sound at a time.
#pragma once

#include <functional>
#include <string>

namespace club {

namespace CommonConstants {
inline constexpr double UISoundVolume = 0.8, UIBgmVolume = 0.6;
}

using SoundDone = std::function<void(bool ended)>;

namespace UISoundManager {  // clicks and prompts
void play(const std::string& name, double volume = CommonConstants::UISoundVolume, bool loop = false,
          SoundDone done = {});
void stop();
}  // namespace UISoundManager

namespace UIBgmManager {
void play(const std::string& name, double volume = CommonConstants::UIBgmVolume, bool loop = false,
          SoundDone done = {});
void stop();
}  // namespace UIBgmManager

}  // namespace club
