// A game server in a list, with its state, such as "busy"
#pragma once

#include "tessel/View.h"

namespace club::login {

struct ServerItemView : VmButton {
  Ui<Text> serverNum{this, "serverNum"}, serverName{this, "serverName"};
  Ui<Node> status[4] = {{this, "fluent"}, {this, "normal"}, {this, "hot"}, {this, "recommend"}};
  Ui<Node> hasRole{this, "hasRole"};

  void initView(const Value& server);
};

}  // namespace club::login
