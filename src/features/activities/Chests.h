// Chests that open one after the other, as something is done more and more often. The strip shows them; one
// that can't be claimed yet opens a board with what lies in each.
#pragma once

#include "features/activities/Activity.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club::activities {

void openChests(const Activity& activity, double done);  // those that it has earned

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
