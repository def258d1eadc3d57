// Sounds of the interface, by their name under the interface's audio folder: `UISoundManager::play("click")`.
// Each manager plays one at a time: a new one takes the old one's place.
#pragma once

#include <functional>
#include <string>

namespace club {

namespace CommonConstants {
inline constexpr double UISoundVolume = 0.8, UIBgmVolume = 0.6;
}

using SoundDone = std::function<void(bool ended)>;  // false: another one took its place

namespace UISoundManager {  // clicks, prompts, cues
void play(const std::string& name, double volume = CommonConstants::UISoundVolume, bool loop = false,
          SoundDone done = {});
void stop();
}  // namespace UISoundManager

namespace UIBgmManager {  // jingles: a reward, a mode that opens
void play(const std::string& name, double volume = CommonConstants::UIBgmVolume, bool loop = false,
          SoundDone done = {});
void stop();
}  // namespace UIBgmManager

}  // namespace club
