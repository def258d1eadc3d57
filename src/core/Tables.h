// The static tables as this session knows them: what the server corrected at login is forgotten with a
// restart.
#pragma once

#include "core/StaticTables.h"

namespace club {

StaticTables& tables();  // tables()["Card"]["Welgarth1"]["name"]

}  // namespace club
