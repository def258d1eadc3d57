// The bar at the home's side: store, mail, activities, and a menu of more.
#pragma once

#include "tessel/View.h"
#include "ui/common/Target.h"
#include "ui/redDot/RedDot.h"

namespace club::home {

class SideBar : public View {
 public:
  SideBar();

 private:
  TargetButtons leads;
  Ui<RedDot> storeRedPoint, emailRedPoint, activityRedPoint, moreRedPoint;
};

}  // namespace club::home
