#include "features/founding/CreationSteps.h"

#include "host/NativeEvents.h"
#include "tessel/SceneStack.h"

namespace club::founding {

void reportCreationStep(int counterId, const char* step, const char* checkpointId) {
  natevt().trig(native::PelloryBISendCounterTask, counterId);
  // The demo match calls these receivers in the opposite order.
  for (const char* receiver : {native::SendBIReport, "PelloryBISendGameinfo"})
    natevt().trig(receiver, step, checkpointId);
}

void returnToStep(const char* screenPath) {
  if (scenes().getLastCtrlPath() == screenPath)
    scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false});
  else
    scenes().change(screenPath);
}

}  // namespace club::founding
