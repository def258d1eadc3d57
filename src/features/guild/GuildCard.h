// Shows a guild's public data.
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
  void showBestWarResult(const std::string& result);

 private:
  struct Line : View {
    Ui<Text> label{this, "label"}, value{this, "value"};
    void initView(const char* labelKey, const Value& content);
  };
  Ui<Image> logo{this, "guildLogo"};
  Ui<Text> guildName{this, "guildName"};
  Ui<CrestView> adminLogo{this, "adminLogo"};
  Ui<Text> adminLabel{this, "adminNameLabel"}, adminName{this, "adminName"};
  Ui<Line> contribution{this, "contribute"}, bestWar{this, "warBest"}, activityRank{this, "contributeRank"},
      warRank{this, "warRank"}, members{this, "memberNum"}, joinRule{this, "reqType"},
      minLevel{this, "reqLevel"};
  Ui<Text> power{this, "power"}, noticeLabel{this, "noticeLabel"}, notice{this, "notice"};
};

}  // namespace club::guild
