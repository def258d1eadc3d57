#pragma once

#include "tessel/Screen.h"

namespace club {

inline constexpr Screen<bool> GoodGuide{"ui/control/guideComment/GoodGuideCtrl"};  // whether in the store

}  // namespace club
