#include "features/guildWar/Battle.h"

#include "core/Lang.h"
#include "host/Labels.h"

namespace club::guildWar {
namespace {

constexpr Color ownNameColor = rgb(255, 246, 161), otherNameColor{1, 1, 1};

}  // namespace

void showGuildName(Text& text, const Value& gid, const WarRecord& war, Color ownColor, Color otherColor) {
  text.setUserText(war.guild(gid).name());
  text.color = isOwnGuild(gid) ? ownColor : otherColor;
}

void showBuff(Text& text, const char* key, const Value& id) {
  const Buff buff{id};
  text.show(buff.row.isRecord());
  text.set(trans(key, buff.row["effect"]));
}

void BattleView::initView(const Battle& battle, const WarRecord& war) {
  showGuildName(*attacker, battle.attacker(), war, ownNameColor, otherNameColor);
  showGuildName(*defender, battle.defender(), war, ownNameColor, otherNameColor);
  seized->set(trans(battle.isAttacking ? "guildwar_allSeize" : "guildwar_beSeize", battle.wonAttackCount()));
  captured->set(
      trans(battle.isAttacking ? "guildwar_allCapture" : "guildwar_beCapture", battle.captureCount()));
  showBuff(*atkBuff, "guildwar_atkBuff", battle.record["atkBuff"]);
  showBuff(*defBuff, "guildwar_defBuff", battle.record["defBuff"]);
  win->show(battle.isWon());
  lose->show(battle.isLost());
}

void GuildBadge::initView(const guild::Guild& guild) {
  logo->sprite = guild.logo();
  name->setUserText(guild.name());
}

void RivalView::initView(const Battle& battle, const WarRecord& war) {
  GuildBadge::initView(war.guild(battle.rival()));
  win->show(battle.isWon());
  lose->show(battle.isLost());
}

LABELS({"attacker", "#"}, {"defender", "v #"});

ICON_LABELS({"battle/win", "you won"}, {"battle/lose", "you lost"}, {"war/win", "you won"},
            {"war/lose", "you lost"});

}  // namespace club::guildWar
