// The crowd in the stands: the own fans and the visitors, each in the colours of their club. Whose side
// scores cheers, and the others sit down. "Home" are always the own fans, on any ground.
#pragma once

#include <array>

#include "host/Prop.h"
#include "host/Ui.h"
#include "playback/LiveMatch.h"
#include "playback/MatchListener.h"

namespace club::match {

class MatchInfoModel;

class Spectators final : public View, public playback::MatchListener {
 public:
  enum Side { Home, Away };

  Spectators(const MatchInfoModel& info, const playback::LiveMatch& live);

  void onGoal(Side side);

  void awake() override;
  void onShootBallFlyEnd(playback::ShootResult result) override;

 private:
  struct Detail;
  struct Crowd {
    std::array<Value, 2> materials;  // of the first tier, which is crowded, and of those above
    bool isCheering = false;
    TaskHandle rising{};
  };

  const playback::LiveMatch& live_;
  const bool isDemoMatch_;
  const Detail& detail_;
  std::array<Crowd, 2> crowds_;

  Crowd dressed(const char* name, const Value& look) const;
  void fillStands(bool isSplit);
  void cheer(Crowd& crowd);
  void calm(Crowd& crowd) const;
};

}  // namespace club::match
