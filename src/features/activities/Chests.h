// Chests that the player unlocks by repeating an action, such as turning a wheel
#pragma once

#include "features/activities/Activity.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::activities {

void unlockChests(const Activity& activity, double repetitionCount);

struct ChestCell : View {
  Ui<Text> condition{this, "condition"};
  Ui<VmButton> lockObj{this, "lockObj"}, enableObj{this, "enableObj"}, getObj{this, "getObj"};
  void initView(const Value& chest);
};

class ChestStrip : public ListView<ChestCell> {
 public:
  ChestStrip();
  void initView(const Activity& activity);

 private:
  Activity activity_;
};

}  // namespace club::activities
