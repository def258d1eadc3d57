/*
 * Turns the replies to the login requests into the list of servers, the list of those with a club,
 * and a current server. The lists live in the session, while the account and the current server
 * are in the store. SetServers has to run before a current server is chosen, because the choice is
 * made from its lists.
 */
#include "ui/models/login/LoginModel.h"

#include "host/Session.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct LoginState {
  Value servers, players;
};

void takeServers(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  LoginModel::SetServers(reply.val["servers"]);
  const Value account = reply.val["account"];
  if (account.has("aid")) LoginModel::SetAccount(account);
  // Without a club the first player entry is absent, and SetCurrentServer falls back to the first
  // server.
  LoginModel::SetCurrentServer(LoginModel::GetPlayers()[0]);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  for (const char* path : {"device", "a/login", "a/ebind"}) on.reply[path] = takeServers;
});

}  // namespace

void LoginModel::SetServers(const Value& list) {
  if (!list.isList()) return;
  const Value servers = Value::list(), players = Value::list();
  for (const Value& each : list.items()) {
    // The list ends at the first entry that is not a record; what follows is left out.
    if (!each.isRecord()) break;
    const Value server = each.clone(), player = server["player"];
    server.set("index", servers.size() + 1);
    servers.push(server);
    // A club counts only with a server id, a name and a token. The server itself is already in the
    // list by now.
    if (!server.has("id") || !player.has("name") || !player.has("token")) continue;
    // A second copy, so that `sid` appears only in the list of players.
    const Value own = server.clone();
    own.set("sid", own["id"]);
    players.push(own);
  }
  service<LoginState>() = {servers, players};
}

Value LoginModel::GetServers() { return service<LoginState>().servers; }
Value LoginModel::GetPlayers() { return service<LoginState>().players; }

void LoginModel::SetAccount(const Value& account) { stored::Account.set(account); }
Value LoginModel::GetAccount() { return stored::Account.get(); }
Value LoginModel::GetRoleToken() { return GetCurrentServer()["player"]["token"]; }

void LoginModel::SetCurrentServer(Value server) {
  if (server.absent()) server = GetServers()[0];
  // With no servers at all, the stored one stays and no event is sent.
  if (server.absent()) return;
  // Stored before the event, so that a listener who asks for the current server gets the new one.
  stored::CurrentServer.set(server);
  send(club::SetCurrentServer, server);
}

Value LoginModel::GetCurrentServer() { return stored::CurrentServer.get(); }

}  // namespace club
