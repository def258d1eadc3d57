// The static tables of this session. A restart drops the corrections that the server sent at login.
#pragma once

#include "core/StaticTables.h"

namespace club {

StaticTables& tables();  // tables()["Card"]["Welgarth1"]["name"]

}  // namespace club
