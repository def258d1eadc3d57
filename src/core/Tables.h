// The session's static tables. A restart drops the server's corrections.
#pragma once

#include "core/StaticTables.h"

namespace club {

StaticTables& tables();

}  // namespace club
