#include "features/guild/GuildCard.h"

#include "core/Format.h"
#include "core/Lang.h"

namespace club::guild {
namespace {

std::string placeIn(const Value& ranking, const char* none) {
  return ranking.isAbsent() || ranking == -1 ? trans(none) : ranking.text();
}

}  // namespace

void GuildCard::Line::initView(const char* what, const Value& stands) {
  label->set(trans(what));
  value->set(stands);
}

void GuildCard::initView(const Guild& guild) {
  const Value war = guild.record["guildWarRank"], activity = guild.record["guildRank"];
  logo->sprite = guild.logo();
  guildName->setUserText(guild.name());
  adminLogo->initView(guild.record["alogo"]);
  adminLabel->set(trans("pd_guild_admin"));
  adminName->setUserText(guild.record["aName"]);
  contribution->initView("pd_guild_contribution", guild.activity());
  best->initView("pd_guild_result", placeIn(war, "train_no_rank"));
  activityRank->initView("pd_guild_lively_rank", activity.isAbsent() ? Value("--") : activity);
  strengthRank->initView("pd_guild_strength_rank", placeIn(war, "train_rankOut"));
  members->initView("pd_guild_member", guild.memberCountText());
  joining->initView("pd_guild_apply_type", guild.joinRuleText());
  level->initView("pd_guild_limit_lv", trans("guild_minLevel", guild.minLevelToJoin()));
  const Value place = guild.record["powerRank"];
  power->set(formatIntWithTenThousands(guild.power()) +
             (place.isAbsent() ? "" : " (" + trans("ladder_rank", place) + ")"));
  noticeLabel->set(trans("pd_guild_notice_title"));
  notice->setUserText(guild.notice());
}

void GuildCard::showBestWarResult(const std::string& result) { best->initView("pd_guild_result", result); }

}  // namespace club::guild
