// Facts about the device and the build for the servers, under the names that the servers use. Each request
// reads the facts again.
#pragma once

#include <initializer_list>

#include "libs/Value.h"

namespace club::req {

using Names = std::initializer_list<const char*>;
inline constexpr Names deviceFields = {"morvid", "udid",   "osv", "model", "oper", "net",
                                       "width",  "height", "mac", "imei",  "pf",   "bichannel"};

// Returns a request body with these facts and with the fields in `more`. Unknown facts are left out.
Value hostFields(Names names, std::initializer_list<Value::Entry> more = {});

}  // namespace club::req
