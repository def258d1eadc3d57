#include "host/Assets.h"

#include "host/Ui.h"

namespace club {

bool hasAsset(std::string_view path) { return assets().has(path); }

double Assets::soundLength(const std::string& path) const {
  const auto found = soundLengths_.find(path);
  return found == soundLengths_.end() ? 1 : found->second;
}

}  // namespace club
