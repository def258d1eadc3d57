// Sets the appearance of the athletes and officials.
#pragma once

#include "game/looks/PlayerReplacer.h"
#include "game/match/MatchInfoModel.h"
#include "host/Node.h"
#include "match/coregame/Weather.h"
#include "playback/Character.h"
#include "playback/MatchListener.h"

namespace club::match {

class PlayerManager final : public Node, public playback::MatchListener {
 public:
  PlayerManager(std::shared_ptr<MatchInfoModel> info, playback::Characters& characters,
                const Weather& weather)
      : info_(std::move(info)), characters_(characters), kitBrightness_(weather.kitBrightness) {}

  void initKit();
  void changeBodyMesh(bool isDetailed);
  void switchMaterialLevel(PerformanceLevel level);

  // ---- MatchListener ----

  void onStart() override;
  void updateMeshAndKit(playback::Slot slot, playback::AthleteId athlete) override;
  void equalizePlayersHeight(const std::vector<playback::Slot>& slots) override;
  void restorePlayersOriginalHeight() override;

 private:
  const std::shared_ptr<MatchInfoModel> info_;
  playback::Characters& characters_;
  const double kitBrightness_;
  playback::PerSlot<playback::AthleteId> displayedAthletes_{};
  playback::PerSlot<PrintedKit> kits_{};

  void build(playback::Slot slot, playback::AthleteId athlete);
  void buildOfficials();
  Task<> makeKits(Value team, playback::Slot goalkeeper);
  Task<> makeKit(Value team, Value nameNumTexture, playback::Slot goalkeeper, bool isForGoalkeeper);
  void applyKit(playback::Slot slot);
};

}  // namespace club::match
