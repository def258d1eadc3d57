#include "tessel/Update.h"

#include <cmath>

#include "core/Lang.h"
#include "host/Modules.h"
#include "libs/Number.h"

namespace club {

REGISTER_MODULE(Updater, "tessel/update");

Task<bool> Updater::update(UpdateListener) { co_return false; }
Task<bool> Updater::fetchPackage(std::string, UpdateListener) { co_return false; }

std::string downloadNotice(double bytes) {
  constexpr double megabyte = 1024 * 1024;
  const double size = std::ceil(bytes / megabyte * 100) / 100;
  return size > 0 ? trans("find_hot_update_msg1", size) : trans("find_hot_update_msg2");
}

std::string percentText(double fraction) { return formatNumber(std::floor(fraction * 1000) / 10) + '%'; }

}  // namespace club
