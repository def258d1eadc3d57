#include "emulator/athlete/Receive.h"

#include "emulator/Match.h"

namespace emulator {

void selectBestCatchAnimation(Athlete&, PassType, bool, bool) {}              // TODO(P4)
Tag getBestCatchAnimationType(Athlete&, PassType, bool, bool) { return {}; }  // TODO(P4)

}  // namespace emulator
