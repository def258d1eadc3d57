// A game server in a list, with its state, such as "busy"
#pragma once

#include "host/ClarifiedText.h"
#include "tessel/View.h"

namespace club::login {

struct ServerItemView : VmButton {
  Ui<ClarifiedText> serverNum{this, "serverNum"};
  Ui<Text> serverName{this, "serverName"};
  Ui<Node> status[4] = {{this, "fluent"}, {this, "normal"}, {this, "hot"}, {this, "recommend"}};
  Ui<Node> hasRole{this, "hasRole"};

  void initView(const Value& server);
};

}  // namespace club::login
