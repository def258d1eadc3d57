// The static tables of the current session
#pragma once

#include "core/StaticTables.h"

namespace club {

StaticTables& tables();

}  // namespace club
