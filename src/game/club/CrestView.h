// Shows a club's crest: the picture of a preset crest, or the parts that a player has combined. Call
// `initView` again to change the crest.
//
//   Ui<CrestView> logo{this, "logo"};
//   logo->initView(club["logo"]);                 // an id or a record, as sent by the server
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
  std::shared_ptr<CrestDrawing> drawing_;  // created for the first crest that consists of parts
};

}  // namespace club
