#include "core/Tables.h"

#include "host/Host.h"

namespace club {
namespace {

struct SessionTables : StaticTables {
  SessionTables() : StaticTables(host().options().contentFolder + "/data", host().options().flags) {}
};

}  // namespace

StaticTables& tables() { return service<SessionTables>(); }

}  // namespace club
