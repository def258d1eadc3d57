// Facts about the device and the client, which the login requests contain
#pragma once

#include <initializer_list>

#include "libs/Value.h"

namespace club::login {

using Names = std::initializer_list<const char*>;
inline constexpr Names deviceFieldNames = {"morvid", "udid",   "osv", "model", "oper", "net",
                                           "width",  "height", "mac", "imei",  "pf",   "bichannel"};

Value clientFields(Names names, std::initializer_list<Value::Entry> extraFields = {});

}  // namespace club::login
