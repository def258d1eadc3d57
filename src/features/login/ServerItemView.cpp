#include "features/login/ServerItemView.h"

#include "host/Labels.h"

namespace club::login {

void ServerItemView::initView(const Value& server) {
  serverNum->set(server["displayId"]);
  serverName->set(server["name"]);
  hasRole->show(server["player"].isRecord());
  for (size_t i = 0; i < std::size(status); ++i)
    status[i]->show(server["state"].num() == static_cast<double>(i + 1));
}

LABELS({"serverNum", hiddenLabel});

ICON_LABELS({"hasRole", "(your club is here)"});

}  // namespace club::login
