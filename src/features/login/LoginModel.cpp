#include "features/login/LoginModel.h"

#include "host/Session.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

struct LoginState {
  Value servers, serversWithClub;
  Value newClubs = Value::record();
};

std::string clubKey(const Value& server) {
  return LoginModel::getAccount()["aid"].text() + '/' + server["id"].text();
}

void takeServers(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  const Value account = reply.val["account"];
  if (account.has("aid")) LoginModel::setAccount(account);
  LoginModel::setServers(reply.val["servers"]);
  LoginModel::setCurrentServer(LoginModel::getServersWithClub()[0]);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  for (const char* path : {"device", "a/login", "a/ebind"}) on.reply[path].push_back(takeServers);
});

}  // namespace

void LoginModel::setServers(const Value& list) {
  if (!list.isList()) return;
  const Value servers = Value::list(), serversWithClub = Value::list(),
              newClubs = service<LoginState>().newClubs;
  for (const Value& each : list.items()) {
    if (!each.isRecord()) break;  // intended: the list ends at the first gap
    const Value server = each.clone();
    if (const Value newClub = newClubs[clubKey(server)];
        !server["player"].has("token") && !newClub.isAbsent())
      server.set("player", newClub);
    const Value player = server["player"];
    servers.push(server);
    if (server.has("id") && player.has("name") && player.has("token")) serversWithClub.push(server);
  }
  service<LoginState>() = {servers, serversWithClub, newClubs};
}

bool LoginModel::canLogIn() {
  const Value server = getCurrentServer(), player = server["player"];
  const bool hasClub = player["pid"].isTruthy() || player["name"].isTruthy();
  return server.isRecord() && (getRoleToken().isTruthy() || !hasClub);
}

void LoginModel::rememberNewClub(const Value& player) {
  const Value server = getCurrentServer();
  server.set("player", player);
  service<LoginState>().newClubs.set(clubKey(server), player);
}

Value LoginModel::getServers() { return service<LoginState>().servers; }
Value LoginModel::getServersWithClub() { return service<LoginState>().serversWithClub; }

void LoginModel::setAccount(const Value& account) { stored::Account.set(account); }
Value LoginModel::getAccount() { return stored::Account.get(); }
Value LoginModel::getRoleToken() { return getCurrentServer()["player"]["token"]; }

void LoginModel::setCurrentServer(Value server) {
  if (server.isAbsent()) server = getServers()[0];
  if (server.isAbsent()) return;
  stored::CurrentServer.set(server);
  send(CurrentServerChanged, server);
}

Value LoginModel::getCurrentServer() { return stored::CurrentServer.get(); }

}  // namespace club::login
