#include "game/club/ClubRow.h"

#include "core/Lang.h"
#include "game/Screens.h"

namespace club {

void ClubRow::initView(const Value& club) {
  teamLogo->initView(club["logo"]);
  name->setUserText(club["name"]);
  level->set(club.has("lvl") ? trans("friends_manager_item_level", club["lvl"]) : "", club["lvl"].text());
  serverName->set(club["serverName"]);
  power->set(club["power"]);
  btnViewDetail->show(club.has("pid"));
  btnViewDetail->onClick([pid = club["pid"], sid = club["sid"]] { go(ShowManager, pid, sid); });
}

}  // namespace club
