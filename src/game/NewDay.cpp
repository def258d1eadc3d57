#include "game/NewDay.h"

#include "tessel/BaseCtrl.h"

namespace club {

void askAgain(BaseCtrl& ctrl) { ctrl.open(LoadType::None, ctrl.given(), ctrl.keepsake()); }

}  // namespace club
