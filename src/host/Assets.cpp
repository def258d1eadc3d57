#include "host/Assets.h"

#include "host/Ui.h"

namespace club {

bool hasAsset(std::string_view path) { return assets().has(path); }

double Assets::soundLength(const std::string& path) const {
  const auto known = soundLengths_.find(path);
  return known == soundLengths_.end() ? 1 : known->second;
}

}  // namespace club
