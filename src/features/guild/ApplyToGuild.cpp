// An application to a guild. One that takes everybody has the manager at once, and he goes there.
#include "game/Screens.h"
#include "tessel/Popups.h"
#include "tessel/requests/Guild.h"

namespace club::guild {
namespace {

Task<> apply(Value guild) {
  const Reply applied = co_await req::sendGuildRequest(guild["gid"]);
  if (!applied.success) co_return;
  if (guild["requestAcceptType"].num() == 1)
    go(EnterGuild);
  else
    showToast("guild_joinSuccess");
}
WAY(ApplyToGuild, apply);

}  // namespace
}  // namespace club::guild
