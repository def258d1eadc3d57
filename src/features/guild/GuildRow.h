// A row for a guild: logo, name, power, members, activity, and the level needed to join
#pragma once

#include "features/guild/Guild.h"
#include "tessel/View.h"

namespace club::guild {

struct GuildRow : View {
  Ui<Image> logo{this, "logo"};
  Ui<Text> zone{this, "zone"}, name{this, "name"}, power{this, "power"}, members{this, "memberNum"},
      contribute{this, "contribute"}, level{this, "minPlayerLvl"};
  Ui<Node> selected{this, "selected"};
  Ui<VmButton> btnClick{this, "btnClick"};

  GuildRow() { selected->hide(); }
  void initView(const Value& record) {
    const Guild guild{record};
    logo->sprite = guild.logo();
    zone->set(guild.record["serverName"]);
    name->setUserText(guild.name());
    power->set(guild.power());
    members->set(guild.memberCountText());
    contribute->set(guild.activity());
    level->set(guild.minLevelToJoin());
  }
  void mark(bool isSelected) { selected->show(isSelected); }
};

}  // namespace club::guild
