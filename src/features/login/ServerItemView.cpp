#include "features/login/ServerItemView.h"

#include "host/Labels.h"

namespace club::login {

void ServerItemView::initView(const Value& server) {
  const std::string number = server["displayId"].text(), name = server["name"].text();
  serverNum->set(number, name.ends_with(' ' + number) ? "" : number);  // "Server 1" needs no other number
  serverName->set(name);
  hasRole->show(server["player"].isRecord());
  for (size_t i = 0; i < std::size(status); ++i)
    status[i]->show(server["state"].num() == static_cast<double>(i + 1));
}

LABELS({"serverNum", ""});

ICON_LABELS({"hasRole", "(your club is here)"}, {"serverItem/hot", "(busy)"}, {"otherList/hot", "(busy)"},
            {"serverItem/recommend", "(recommended)"}, {"recommendList/recommend", "(recommended)"});

}  // namespace club::login
