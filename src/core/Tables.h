// The session's static tables. A restart discards the server's corrections to them.
#pragma once

#include "core/StaticTables.h"

namespace club {

StaticTables& tables();

}  // namespace club
