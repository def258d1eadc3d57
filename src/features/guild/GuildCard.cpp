#include "features/guild/GuildCard.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "game/AssetFinder.h"

namespace club::guild {
namespace {

std::string placeIn(const Value& ranking, const char* none) {
  return ranking.absent() || ranking == -1 ? trans(none) : ranking.text();
}

}  // namespace

void GuildCard::Line::initView(const char* what, const Value& stands) {
  label->set(trans(what));
  value->set(stands);
}

void GuildCard::initView(const Value& guild) {
  const Value war = guild["guildWarRank"], activity = guild["guildRank"];
  logo->sprite = getGuildIcon("GuildLogo" + guild["eid"].text());
  guildName->say(guild["name"]);
  adminLogo->initView(guild["alogo"]);
  adminLabel->set(trans("pd_guild_admin"));
  adminName->say(guild["aName"]);
  contribution->initView("pd_guild_contribution", guild["cumulativeTotalLastThreeDay"]);
  best->initView("pd_guild_result", placeIn(war, "train_no_rank"));
  activityRank->initView("pd_guild_lively_rank", activity.absent() ? Value("--") : activity);
  strengthRank->initView("pd_guild_strength_rank", placeIn(war, "train_rankOut"));
  members->initView("pd_guild_member", memberCount(guild));
  joining->initView("pd_guild_apply_type",
                    trans(guild["requestAcceptType"].num() == 1 ? "guild_reqAuto2" : "guild_reqAuto1"));
  level->initView("pd_guild_limit_lv", trans("guild_minLevel", guild["minPlayerLvl"]));
  power->set(formatIntWithTenThousands(guild["power"]));
  noticeTitle->set(trans("pd_guild_notice_title"));
  notice->say(guild["msg"]);
}

void GuildCard::showBest(const std::string& result) { best->initView("pd_guild_result", result); }

}  // namespace club::guild
