#include "features/guildWar/Battle.h"

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "game/AssetFinder.h"
#include "libs/Order.h"

namespace club::guildWar {
namespace {

constexpr Color own = rgb(255, 246, 161), others{1, 1, 1};

void showName(Text& text, const Value& gid, const Value& guilds) {
  text.say(guilds[gid.text()]["name"]);
  text.color = isOwn(gid) ? own : others;
}

}  // namespace

void showBuff(Text& text, const char* key, const Value& buff) {
  const Value row = tables()["GuildWarBuff"][buff];
  text.show(row.isRecord());
  text.set(trans(key, row["effect"]));
}

bool isOwn(const Value& gid) { return gid.text() == guild::own().id().text(); }

Battle Battle::of(const Value& round, bool attacks) {
  for (const Value& battle : inOrder(round["list"]))
    if (isOwn(battle[attacks ? "atkGid" : "defGid"])) return {battle, attacks};
  return {{}, attacks};
}

void BattleView::initView(const Battle& battle, const Value& guilds) {
  const Value& record = battle.record;
  showName(*attacker, record["atkGid"], guilds);
  showName(*defender, record["defGid"], guilds);
  seized->set(trans(battle.attacks ? "guildwar_allSeize" : "guildwar_beSeize", record["seizeCnt"].num()));
  captured->set(
      trans(battle.attacks ? "guildwar_allCapture" : "guildwar_beCapture", record["captureCnt"].num()));
  showBuff(*atkBuff, "guildwar_atkBuff", record["atkBuff"]);
  showBuff(*defBuff, "guildwar_defBuff", record["defBuff"]);
  win->show(battle.isWon());
  lose->show(battle.isLost());
}

void GuildBadge::initView(const Value& guild) {
  logo->sprite = getGuildIcon("GuildLogo" + guild["eid"].text());
  name->say(guild["name"]);
}

void RivalView::initView(const Battle& battle, const Value& guilds) {
  GuildBadge::initView(guilds[battle.rival().text()]);
  win->show(battle.isWon());
  lose->show(battle.isLost());
}

}  // namespace club::guildWar
