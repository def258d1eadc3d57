#include "emulator/athlete/Save.h"

#include "emulator/Match.h"

namespace emulator {

void selectSaveAnimation(Athlete&, const ShootAction&, double) {}  // TODO(P6)
void startSave(Athlete&) {}                                        // TODO(P6)
void save(Athlete&) {}                                             // TODO(P6)

}  // namespace emulator
