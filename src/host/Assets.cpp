#include "host/Assets.h"

namespace club {

double Assets::soundLength(const std::string& path) const {
  const auto known = soundLengths_.find(path);
  return known == soundLengths_.end() ? 1 : known->second;
}

}  // namespace club
