#include "features/founding/CreationSteps.h"

#include "host/NativeEvents.h"
#include "tessel/SceneStack.h"

namespace club::founding {

void reportStep(int task, const char* step, const char* number) {
  natevt().trig(native::PelloryBISendCounterTask, task);
  for (const char* receiver : {"SendBIReport", "PelloryBISendGameinfo"})
    natevt().trig(receiver, step, number);
}

void returnToStep(const char* step) {
  if (scenes().getLastCtrlPath() == step)
    scenes().back({}, {.closesDialog = false, .callsOnExitScene = false});
  else
    scenes().change(step);
}

}  // namespace club::founding
