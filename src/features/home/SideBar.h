// The home screen's buttons for the shop, the mail, activities and the menu
#pragma once

#include "game/bars/ScreenLinks.h"
#include "game/redDot/RedDot.h"
#include "tessel/View.h"

namespace club::home {

class SideBar : public View {
 public:
  SideBar();

 private:
  LinkButtons links_;
  Ui<RedDot> storeRedPoint, emailRedPoint, activityRedPoint, moreRedPoint;
};

}  // namespace club::home
