#include "features/guild/Guild.h"

#include "core/Lang.h"
#include "features/guild/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/requests/Shared.h"
#include "rules/GameRules.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey OwnGuild{"keyOwnGuild"};
}  // namespace club::stored

namespace club::guild {
namespace {

void updateProfile() {
  const OwnGuild guild = ownGuild();
  Value summary;
  if (guild.exists()) summary = {{"name", guild.name()}, {"authority", guild.role()}, {"gid", guild.id()}};
  PlayerInfoModel().setGuild(summary);
  sendSafely(Changed);
}

void saveGuild(const Reply& reply) {
  replaceContent(stored::OwnGuild, reply.val["base"].isRecord() ? reply.val : Value::record());
  updateProfile();
}

void saveBase(const Reply& reply) {
  if (!reply.val["base"].isRecord() || !ownGuild().exists()) return;
  stored::OwnGuild.get().set("base", reply.val["base"]);
  updateProfile();
}

void clearGuild(const Reply& reply) {
  if (!isDone(reply)) return;
  stored::OwnGuild.set({});
  updateProfile();
}

void becomeViceLeader(const Reply& reply) {
  if (reply.val.has("ok") && !isDone(reply)) return;  // some servers leave out `ok`
  ownGuild().member.set("authority", GuildRole::ViceLeader);
  updateProfile();
}

void changeMemberCount(int change) {
  const Guild guild = ownGuild();
  if (!guild.record.isRecord()) return;
  guild.record.set("memberNum", guild.memberCount() + change);
  sendSafely(Changed);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  for (const char* path : {req::guildIndex.path, createGuild.path}) on.reply[path].push_back(saveGuild);
  for (const char* path : {guildChangeName.path, guildSetting.path}) on.reply[path].push_back(saveBase);
  for (const char* path : {guildQuit.path, guildDismiss.path}) on.reply[path].push_back(clearGuild);
  on.reply[guildChangeAdmin.path].push_back(becomeViceLeader);
  on.reply[guildKick.path].push_back([](const Reply& reply) {
    if (isDone(reply)) changeMemberCount(-1);
  });
  on.reply[guildAccept.path].push_back([](const Reply& reply) {
    if (!isDone(reply)) return;
    changeMemberCount(1);
    sendSafely(ApplicantAccepted);
  });
});

}  // namespace

std::string roleName(const Value& authority) {
  const int role = authority.toint();
  return role >= GuildRole::Leader && role <= GuildRole::Member
             ? trans("guild_memberType" + std::to_string(role))
             : "";
}

std::string Guild::memberCountText() const {
  return std::to_string(memberCount()) + '/' + std::to_string(maxMembers);
}

std::string Guild::approvalRuleText() const {
  return trans(admitsWithoutApproval() ? "guild_reqAuto2" : "guild_reqAuto1");
}

void OwnGuild::setBuffBudget(double points) const {
  record.set("cumulativeTotal", points);
  sendSafely(Changed);
}

OwnGuild ownGuild() {
  const Value record = stored::OwnGuild.get();
  return {{record["base"]}, record["member"], record["guildWarTip"].isTruthy()};
}

}  // namespace club::guild
