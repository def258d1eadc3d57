#include "features/guild/GuildCard.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "host/Labels.h"

namespace club::guild {
namespace {

std::string rankText(const Value& rank, const char* unrankedKey) {
  return rank.isAbsent() || rank == -1 ? trans(unrankedKey) : rank.text();
}

}  // namespace

void GuildCard::Line::initView(const char* labelKey, const Value& content) {
  label->set(trans(labelKey));
  value->set(content);
}

void GuildCard::initView(const Guild& guild) {
  const Value rankInWars = guild.record["guildWarRank"], rankByActivity = guild.record["guildRank"];
  logo->sprite = guild.logo();
  guildName->setUserText(guild.name());
  adminLogo->initView(guild.record["alogo"]);
  adminLabel->set(trans("pd_guild_admin"));
  adminName->setUserText(guild.record["aName"]);
  contribution->initView("pd_guild_contribution", guild.activity());
  // `showBestWarResult` replaces the rank if the caller knows the result.
  bestWar->initView("pd_guild_result", rankText(rankInWars, "train_no_rank"));
  activityRank->initView("pd_guild_lively_rank", rankByActivity.isAbsent() ? Value("--") : rankByActivity);
  warRank->initView("pd_guild_strength_rank", rankText(rankInWars, "train_rankOut"));
  members->initView("pd_guild_member", guild.memberCountText());
  joinRule->initView("pd_guild_apply_type", guild.approvalRuleText());
  minLevel->initView("pd_guild_limit_lv", trans("guild_minLevel", guild.minLevelToJoin()));
  const Value rankByPower = guild.record["powerRank"];
  power->set(formatIntWithUnits(guild.power()) +
             (rankByPower.isAbsent() ? "" : " (" + trans("ladder_rank", rankByPower) + ")"));
  noticeLabel->set(trans("pd_guild_notice_title"));
  notice->setUserText(guild.notice());
}

void GuildCard::showBestWarResult(const std::string& result) { bestWar->initView("pd_guild_result", result); }

LABELS({"reqType", ""}, {"reqLevel", ""}, {"GuildDetail/power", "power #"}, {"guildPage/power", "power #"});

}  // namespace club::guild
