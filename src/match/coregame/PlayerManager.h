// Gives everybody on the pitch his look and his kit, and changes them when somebody comes on. Kits are drawn
// while the scene begins, and are put on some frames later.
#pragma once

#include "game/looks/PlayerReplacer.h"
#include "game/match/MatchInfoModel.h"
#include "host/Node.h"
#include "playback/Character.h"
#include "playback/MatchListener.h"

namespace club::match {

class PlayerManager final : public Node, public playback::MatchListener {
 public:
  PlayerManager(std::shared_ptr<MatchInfoModel> info, playback::Characters& characters)
      : info_(std::move(info)), characters_(characters) {}

  void initKit();  // again when the kits in the description have changed
  void changeBodyMesh(bool isDetailed);
  void switchMaterialLevel(DeviceLevel level);

  // ---- What the playback tells ----

  void onStart() override;
  void updateMeshAndKit(playback::Slot slot, playback::AthleteId athlete) override;
  void equalizePlayersHeight(const std::vector<playback::Slot>& slots) override;
  void restorePlayersOriginalHeight() override;

 private:
  const std::shared_ptr<MatchInfoModel> info_;
  playback::Characters& characters_;
  playback::PerSlot<playback::AthleteId> displayedAthletes_{};  // whom each of them looks like
  playback::PerSlot<KitParts> kits_{};                          // without a shirt until it is drawn

  void build(playback::Slot slot, playback::AthleteId athlete);
  void buildOfficials();
  Task<> makeKits(Value team, playback::Slot goalkeeper);
  Task<> makeKit(Value team, Value nameNum, playback::Slot goalkeeper, bool isForGoalkeeper);
  void applyKit(playback::Slot slot);
};

}  // namespace club::match
