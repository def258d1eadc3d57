// Lets other features open the player's guild, show any guild, and apply to join one.
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/requests/Shared.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"

namespace club::guild {
namespace {

Task<> openGuild() { co_await openGuildOrSearch(); }
ROUTE(EnterGuild, openGuild);

Task<> showGuild(Value gid) {
  const Reply reply = co_await guildDetail(gid);
  if (const Value base = reply.val["base"]; reply.success && Guild{base}.exists()) go(GuildDetail, base);
}
ROUTE(ShowGuild, showGuild);

Task<> apply(Value guild) { co_await applyTo({guild}); }
ROUTE(ApplyToGuild, apply);

}  // namespace

Task<bool> openGuildOrSearch() {
  const Reply reply = co_await req::guildIndex();
  if (!reply.success) co_return false;
  // The player can't go back to the home screen of a former guild.
  if (!ownGuild().exists()) scenes().removeFromBackStack(GuildHome.path);
  go(ownGuild().exists() ? GuildHome() : FindGuild());
  co_return true;
}

Task<bool> applyTo(Guild guild) {
  const Reply reply = co_await sendGuildRequest(guild.id());
  if (!reply.success) co_return false;
  if (!guild.admitsWithoutApproval()) {
    showToast("guild_joinSuccess");  // "Application sent"
  } else if ((co_await req::guildIndex()).success && ownGuild().exists()) {
    go(GuildHome);
  }
  co_return true;
}

}  // namespace club::guild
