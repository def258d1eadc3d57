#include "tessel/Update.h"

#include "host/Modules.h"

namespace club {

REGISTER_MODULE(Updater, "tessel/update");

Task<bool> Updater::update(UpdateListener) { co_return false; }

}  // namespace club
