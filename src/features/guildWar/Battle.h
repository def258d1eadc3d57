// Shows the results of battles in a guild war.
//
//   view->attack->initView(round.ownBattle(true), war);
//   view->defence->initView(round.ownBattle(false), war);
#pragma once

#include "features/guildWar/GuildWar.h"
#include "tessel/View.h"

namespace club::guildWar {

void showGuildName(Text& text, const Value& gid, const WarRecord& war, Color ownColor, Color otherColor);
void showBuff(Text& text, const char* key, const Value& id);

struct BattleView : View {
  Ui<Text> attacker{this, "attacker"}, defender{this, "defender"}, seized{this, "seized"},
      captured{this, "captured"}, atkBuff{this, "atkBuff"}, defBuff{this, "defBuff"};
  Ui<Node> win{this, "win"}, lose{this, "lose"};

  void initView(const Battle& battle, const WarRecord& war);
};

struct GuildBadge : View {
  Ui<Image> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  void initView(const guild::Guild& guild);
};

// The rival of the player's guild in a battle, and whether the player's guild won
struct RivalView : GuildBadge {
  Ui<Node> win{this, "win"}, lose{this, "lose"};
  void initView(const Battle& battle, const WarRecord& war);
};

}  // namespace club::guildWar
