#include "tessel/Sounds.h"

#include "tessel/Audio.h"

namespace club {
namespace {

constexpr const char *sounds = "ui", *jingles = "uiBgm";

void playOn(const char* player, const std::string& name, double volume, bool loop, SoundCallback done) {
  const auto source = audio().getPlayer(player);
  source->playAudio("Assets/MorvaneRes/Game/Audio/UI/" + name + ".wav", volume, std::move(done));
  source->loop = loop;
}

}  // namespace

void UISoundManager::play(const std::string& name, double volume, bool loop, SoundCallback done) {
  playOn(sounds, name, volume, loop, std::move(done));
}
void UISoundManager::stop() { audio().getPlayer(sounds)->stop(); }

void UIBgmManager::play(const std::string& name, double volume, bool loop, SoundCallback done) {
  playOn(jingles, name, volume, loop, std::move(done));
}
void UIBgmManager::stop() { audio().getPlayer(jingles)->stop(); }

}  // namespace club
