// Shows a club's crest: a preset picture, or the parts that a player has combined.
//
//   Ui<CrestView> logo{this, "logo"};
//   logo->initView(club["logo"]);                 // an id or a record, as sent by the server
//   logo->initView(PlayerInfoModel().getTeamLogo());
#pragma once

#include <memory>

#include "host/Graphics.h"

namespace club {

class CrestDrawing;

class CrestView : public Image {
 public:
  void initView(const Value& crest);

 private:
  std::shared_ptr<CrestDrawing> drawing_;
};

}  // namespace club
