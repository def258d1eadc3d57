// What the servers want to know of the device and the build, by the names that they use. Asked anew each
// time.
#pragma once

#include <initializer_list>

#include "libs/Value.h"

namespace club::req {

using Names = std::initializer_list<const char*>;
inline constexpr Names deviceFields = {"morvid", "udid",   "osv", "model", "oper", "net",
                                       "width",  "height", "mac", "imei",  "pf",   "bichannel"};

// A body with these facts, except those that the host doesn't know, and with fields of the request's own.
Value hostFields(Names names, std::initializer_list<Value::Entry> more = {});

}  // namespace club::req
