#include "features/login/Requests.h"

#include "core/Tables.h"
#include "game/account/ClientFields.h"
#include "host/Host.h"
#include "tessel/StoreKeys.h"

namespace club::login {
namespace {

constexpr FieldNames startupFields = {"udid",     "osv",    "model",     "oper",      "net",
                                      "mac",      "imei",   "bichannel", "phoneTime", "memTotal",
                                      "memAvail", "morvid", "plat"};

Value textOr(const Value& value, const char* fallback) { return value.isAbsent() ? fallback : value; }

}  // namespace

Request device() {
  return {"device", clientFields(deviceFieldNames, {{"jsonUpdate", tables().highestPatchableRowIds()}})};
}

Request bulletin(const Value& channel) {
  return {"device/bulletin", clientFields({"morvid", "pf", "bichannel"}, {{"channel", channel}})};
}

Request unitedlogin(const Value& kind, const Value& cuid, const Value& channel, const Value& bichannel,
                    const Value& proof) {
  const Value body = clientFields(
      {"morvid", "udid"},
      {{"pf", kind}, {"channel", channel}, {"cuid", cuid}, {"bichannel", bichannel}, {"uinfo", proof}});
  if (!body.has("udid")) body.set("udid", body["morvid"]);
  return {"a/login", body};
}

Request eBind(const Value& email, const Value& password) {
  const Value body =
      clientFields({"morvid", "bichannel"}, {{"email", email}, {"pwd", password}, {"confirm", password}});
  return {"a/ebind", body};
}

Request create(const Value& aid, const Value& name, const Value& tid) {
  const Value body = clientFields({"morvid", "bichannel"}, {{"aid", aid}, {"name", name}, {"tid", tid}});
  return {"a/create", body};
}

Request player() {
  return {"player", clientFields({"morvid", "plat", "ver", "flags", "bichannel", "app", "appver"},
                                 {{"jsonUpdate", Value::record()}})};
}

Request biStartup(const Value& step, const Value& seq, const Value& extra) {
  const Value screen = clientFields({"width", "height", "appver"});
  const Value body =
      clientFields(startupFields, {{"appVer", screen["appver"].text()},
                                   {"ratio", screen["height"].text() + "*" + screen["width"].text()},
                                   {"step", step},
                                   {"seq", seq},
                                   {"pid", textOr(stored::PlayerInfo.get()["_id"], "")},
                                   {"sid", textOr(stored::CurrentServer.get()["id"], "")},
                                   {"cuid", textOr(stored::ChannelUserId.get(), "")}});
  for (const Value& fields : {host().options().systemInfo, extra})
    for (const auto& [key, value] : fields.entries()) body.set(key, value);
  return {"bi/startup", body};
}

}  // namespace club::login
