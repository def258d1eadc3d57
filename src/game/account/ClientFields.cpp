#include "game/account/ClientFields.h"

#include <string_view>

#include "core/Config.h"
#include "game/account/LoginId.h"
#include "host/Host.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

constexpr struct {
  std::string_view name;
  const char* question;
} questions[] = {
    {"udid", "GetUDID"},           {"osv", "GetSysVersionNum"},
    {"model", "GetPhoneType"},     {"oper", "GetNetOperName"},
    {"net", "GetNetType"},         {"mac", "GetMacAddr"},
    {"imei", "GetImei"},           {"bichannel", "SDK_GetChannel"},
    {"app", "SDK_GetAppId"},       {"appver", "SDK_GetAppVerCode"},
    {"phoneTime", "GetPhoneTime"}, {"memTotal", "GetMemTotal"},
    {"memAvail", "GetMemAvail"},
};

Value flags() {
  const Value list = Value::list();
  for (const std::string& flag : host().options().flags) list.push(flag);
  if (!assets().voicePackId.empty()) list.push(assets().voicePackId);
  return list;
}

Value fact(std::string_view name) {
  for (const auto& [field, question] : questions)
    if (field == name) return natevt().trig(question);
  if (name == "morvid") return morvid();
  if (name == "pf" || name == "plat") return host().options().platform;
  if (name == "width") return natevt().trig(native::GetRatio)[0];
  if (name == "height") return natevt().trig(native::GetRatio)[1];
  if (name == "ver") return config().resourceVersions;
  return name == "flags" ? flags() : Value();
}

}  // namespace

Value clientFields(FieldNames names, std::initializer_list<Value::Entry> extraFields) {
  const Value body = Value::recordWithCapacity(names.size() + extraFields.size());
  for (const char* name : names) body.set(name, fact(name));
  for (const auto& [key, value] : extraFields) body.set(key, value);
  return body;
}

}  // namespace club
