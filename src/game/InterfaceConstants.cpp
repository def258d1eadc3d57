#include "game/InterfaceConstants.h"

#include "host/Host.h"

namespace club {

std::string CommonConstants::storeAddress() { return host().options().addresses["store"].text(); }

}  // namespace club
