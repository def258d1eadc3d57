// Adapts the home screen's colours and pictures to the club's special kit.
#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club::home {

class HomeSkin : public View {
 public:
  HomeSkin();

 private:
  Ui<Image> leftSidebar{this, "leftSidebar"}, rightSidebar{this, "rightSidebar"},
      centerBar{this, "centerBar"}, leftMenuBar{this, "leftMenuBar"}, titleBar{this, "titleBar"},
      logoSign{this, "logoSign"};
  Ui<Node> personalMark{this, "personalMark"}, ribbon{this, "ribbon"};
  Scope listeners_{this};

  void applySkin();
};

}  // namespace club::home
