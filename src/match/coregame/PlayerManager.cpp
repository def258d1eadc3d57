#include "match/coregame/PlayerManager.h"

#include <span>

#include "match/coregame/SideKits.h"

namespace club::match {

using namespace playback;

// ---- Looks ----

void PlayerManager::onStart() {
  for (const Value& team : {info_->getPlayerTeamData(), info_->getOpponentTeamData()})
    for (const Value& athlete : team["athletes"].items())
      if (const OnfieldId onfieldId{athlete["onfieldId"].toint()})
        build(slotOf(onfieldId), {athlete["id"].toint()});
  buildOfficials();
  initKit();
}

void PlayerManager::build(Slot slot, AthleteId athlete) {
  displayedAthletes_[slot] = athlete;
  replaceMesh(characters_[slot], createPlayerData(info_->athlete(athlete)["modelID"].text()));
}

void PlayerManager::buildOfficials() {
  for (const Slot official : {referee, assistantReferee, fourthOfficial}) {
    PlayerModelData look = getRandomModelData();
    look.hairMesh = "Hair1";
    look.hairTexture = "HairTexture1";
    look.beardTexture.clear();
    look.height = PlayerModelData().height;
    replaceMesh(characters_[official], look);
  }
}

void PlayerManager::updateMeshAndKit(Slot slot, AthleteId athlete) {
  if (!slot.isInPlayerTeam() || !info_->isPlayer(athlete) || displayedAthletes_[slot] == athlete) return;
  build(slot, athlete);
  run([this, slot]() -> Task<> {
    constexpr int framesToBuild = 3;  // the engine needs them before the new model can get its kit
    for (int frame = 0; frame < framesToBuild; ++frame) co_await nextFrame();
    applyKit(slot);
  });
}

// ---- Kits ----

void PlayerManager::initKit() {
  run(makeKits(info_->getPlayerTeamData(), playerGoalkeeper));
  run(makeKits(info_->getOpponentTeamData(), opponentGoalkeeper));
}

Task<> PlayerManager::makeKits(Value team, Slot goalkeeper) {
  const Value nameNumTexture = co_await drawNamesAndNumbers(team);
  for (const bool isForGoalkeeper : {false, true})
    run(makeKit(team, nameNumTexture, goalkeeper, isForGoalkeeper));
}

Task<> PlayerManager::makeKit(Value team, Value nameNumTexture, Slot goalkeeper, bool isForGoalkeeper) {
  const PrintedKit kit = co_await drawKit(team, nameNumTexture, isForGoalkeeper);
  const auto side = std::span(athleteSlots).subspan(static_cast<size_t>(goalkeeper.index), teamSize);
  for (const Slot slot : isForGoalkeeper ? side.first(1) : side.subspan(1)) {
    kits_[slot] = kit;
    kits_[slot].brightness = kitBrightness_;
    applyKit(slot);
  }
}

void PlayerManager::applyKit(Slot slot) {
  PrintedKit& kit = kits_[slot];
  if (kit.shirt.isAbsent() || !displayedAthletes_[slot]) return;
  const Value team = slot.isInPlayerTeam() ? info_->getPlayerTeamData() : info_->getOpponentTeamData();
  kit.place = displayedAthletes_[slot].number - team["startId"].toint() + 1;
  replaceKit(characters_[slot], kit);
}

// ---- Heights in cut scenes ----

void PlayerManager::equalizePlayersHeight(const std::vector<Slot>& slots) {
  for (const Slot slot : slots) characters_[slot].hasStandardHeight = true;
}

void PlayerManager::restorePlayersOriginalHeight() {
  for (Character& character : characters_) character.hasStandardHeight = false;
}

// ---- For developers ----

void PlayerManager::changeBodyMesh(bool isDetailed) {
  for (const Slot slot : athleteSlots) {
    if (!displayedAthletes_[slot]) continue;
    const std::string modelID = info_->athlete(displayedAthletes_[slot])["modelID"].text();
    characters_[slot].look.set("body", bodyMeshPath(createPlayerData(modelID).somato, isDetailed));
  }
}

void PlayerManager::switchMaterialLevel(PerformanceLevel level) {
  for (const Slot slot : athleteSlots) switchMaterialQuality(characters_[slot], level);
}

}  // namespace club::match
