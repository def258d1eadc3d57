// Facts about the device and the build that the servers want to know, under the servers' names. They are read
// again each time.
#pragma once

#include <initializer_list>

#include "libs/Value.h"

namespace club::req {

using Names = std::initializer_list<const char*>;
inline constexpr Names deviceFields = {"morvid", "udid",   "osv", "model", "oper", "net",
                                       "width",  "height", "mac", "imei",  "pf",   "bichannel"};

// A request body with these facts, except unknown ones, and with other fields of the request.
Value hostFields(Names names, std::initializer_list<Value::Entry> more = {});

}  // namespace club::req
