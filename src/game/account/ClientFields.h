// Facts about the device and the client, which the login requests contain
#pragma once

#include <initializer_list>

#include "libs/Value.h"

namespace club {

using FieldNames = std::initializer_list<const char*>;
inline constexpr FieldNames deviceFieldNames = {"morvid", "udid",   "osv", "model", "oper", "net",
                                                "width",  "height", "mac", "imei",  "pf",   "bichannel"};

Value clientFields(FieldNames names, std::initializer_list<Value::Entry> extraFields = {});

}  // namespace club
