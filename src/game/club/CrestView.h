// A club's crest: the picture of a preset one, or the parts that a player put together. It may be shown anew
// at any time.
//
//   Ui<CrestView> logo{this, "logo"};
//   logo->initView(club["logo"]);                 // an id or a record, as the server sent it
//   logo->initView(PlayerInfoModel().getTeamLogo());
#pragma once

#include <concepts>
#include <memory>

#include "host/Graphics.h"

namespace club {

class CrestDrawing;

class CrestView : public Image {
 public:
  void initView(const Value& crest);

 private:
  std::shared_ptr<CrestDrawing> parts_;  // from the first crest of parts on
};

}  // namespace club
