// One of the two battles that a guild fights in each round, seen from its own side: how it ended, and what
// helped whom. Wherever a battle is shown, this shows it.
//
//   view->attack->initView(Battle::of(round, true), guilds);
#pragma once

#include "tessel/View.h"

namespace club::guildWar {

struct Battle {
  Value record;  // {atkGid, defGid, atkBuff, defBuff, seizeCnt, captureCnt, ret}
  bool attacks = true;

  static Battle of(const Value& round, bool attacks);  // of the own guild
  Value rival() const { return record[attacks ? "defGid" : "atkGid"]; }
  bool isDecided() const { return record["ret"].num() >= 0; }
  bool isWon() const { return isDecided() && (record["ret"].num() > 0) == attacks; }
  bool isLost() const { return isDecided() && !isWon(); }
};

bool isOwn(const Value& gid);
void showBuff(Text& text, const char* key, const Value& buff);  // by its id

struct BattleView : View {
  Ui<Text> attacker{this, "attacker"}, defender{this, "defender"}, seized{this, "seized"},
      captured{this, "captured"}, atkBuff{this, "atkBuff"}, defBuff{this, "defBuff"};
  Ui<Node> win{this, "win"}, lose{this, "lose"};

  void initView(const Battle& battle, const Value& guilds);  // these by their ids: {name, eid}
};

struct GuildBadge : View {
  Ui<Image> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  void initView(const Value& guild);
};

// The rival of a battle, and how it ended
struct RivalView : GuildBadge {
  Ui<Node> win{this, "win"}, lose{this, "lose"};
  void initView(const Battle& battle, const Value& guilds);
};

}  // namespace club::guildWar
