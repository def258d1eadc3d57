// What everybody may know of a guild: who leads it, how it does, and whom it takes.
//
//   Ui<GuildCard> guild{this, "guild"};
//   guild->initView({profile["guild"]});
#pragma once

#include <string>

#include "features/guild/Guild.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club::guild {

class GuildCard : public View {
 public:
  void initView(const Guild& guild);
  void showBestResult(const std::string& result);  // of its wars, where more is known than its place

 private:
  struct Line : View {  // what it is, and how it stands
    Ui<Text> label{this, "label"}, value{this, "value"};
    void initView(const char* what, const Value& stands);
  };
  Ui<Image> logo{this, "guildLogo"};
  Ui<Text> guildName{this, "guildName"};
  Ui<CrestView> adminLogo{this, "adminLogo"};
  Ui<Text> adminLabel{this, "adminNameLabel"}, adminName{this, "adminName"};
  Ui<Line> contribution{this, "contribute"}, best{this, "warBest"}, activityRank{this, "contributeRank"},
      strengthRank{this, "warRank"}, members{this, "memberNum"}, joining{this, "reqType"},
      level{this, "reqLevel"};
  Ui<Text> power{this, "power"}, noticeLabel{this, "noticeLabel"}, notice{this, "notice"};
};

}  // namespace club::guild
