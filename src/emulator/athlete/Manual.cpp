#include "emulator/athlete/Manual.h"

#include "emulator/Match.h"

namespace emulator {

void calcManualOperate(Athlete&) {}                      // TODO(P2)
bool validOperationExist(const Athlete&) { return {}; }  // TODO(P2)
void outputManualOperateAction(Athlete&) {}              // TODO(P2)
void manualDribble(Athlete&, int) {}                     // TODO(P2)
void clearManualOperate(Athlete&) {}                     // TODO(P2)

}  // namespace emulator
