#include "features/profiles/PlayerPage.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "libs/Text.h"

namespace club::profiles {
namespace {

constexpr const char* publisherWithIds = "pellory";  // its players know their account by the publisher's id

Value orNone(const Value& value) { return value.isAbsent() ? Value("--") : value; }

std::string dayOf(const Value& moment) {
  const DateTime date = dateTimeOf(moment.num());
  return format("%04d/%02d/%02d", date.year, date.month, date.day);
}

}  // namespace

void PlayerPage::Line::initView(const char* textKey, const Value& amount) {
  label->set(trans(textKey));
  value->set(amount);
}

void PlayerPage::initView(const Value& profile, bool showsIds) {
  const Value player = profile["player"];
  const double currentExp = player["exp"].num(), neededExp = player["playerExp"].num();
  logo->initView(player["logo"]);
  clubName->setUserText(player["name"]);
  server->set(profile["peakTeam"].isAbsent() ? profile["serverName"].text()
                                             : "(" + profile["serverName"].text() + ")");
  level->set("Lv", player["lvl"]);
  vip->set("VIP\n" + std::to_string(player["vip"]["lvl"].toint()));
  expBar->fill = neededExp > 0 ? currentExp / neededExp : 1;
  exp->show(neededExp > 0);
  exp->set(Value(currentExp).text() + "/" + Value(neededExp).text());

  friends->initView("pd_friend_num", profile["friendsCount"].num());
  friendship->initView("pd_friend_point", player["fp"].num());
  created->initView("pd_creat_time", dayOf(player["c_t"]));
  lastSeen->initView("pd_last_time", formatLoginTime(player["l_t"].num()));
  showStandings(profile);

  serverId->show(showsIds);
  roleId->show(showsIds);
  if (showsIds) showIds(profile);
}

void PlayerPage::showStandings(const Value& profile) {
  const Value league = profile["league"], ladder = profile["ladder"], zones = profile["arena"];
  // Depending on the server, the league's fields are in `league.base` or in `league` itself.
  const auto inLeague = [&](const char* field) {
    return orNone(league["base"].has(field) ? league["base"][field] : league[field]).text();
  };
  leagueLabel->set(trans("pd_league_txt"));
  leagueLevel->set(trans("pd_league_lv_txt") + inLeague("diff"));
  leaguePlace->set(trans("pd_league_rank") + inLeague("pos"));
  leagueOverallRank->set(trans("pd_league_total_rank") + inLeague("totalPos"));
  ladderLabel->set(trans("pd_ladder_txt"));
  ladderSeason->set(trans("pd_ladder_season", orNone(ladder["season"])));
  ladderRank->set(trans("pd_ladder_rank") + orNone(ladder["rank"]).text());

  arenaLabel->set(trans("pd_talmira_league"));
  const auto showZone = [&](Zone& view, const char* zone) {
    view.label->set(trans(std::string(zone) + "_arena") + ":");
    if (zones.has(zone))
      view.badge->initView(arena::gradeForScore(zones[zone]["h_score"].num()));
    else
      view.badge->clear();
  };
  showZone(*silver, "silver");
  showZone(*gold, "gold");
  showZone(*black, "black");
  showZone(*platinum, "platinum");
}

void PlayerPage::showIds(const Value& profile) {
  const PlayerInfoModel me;
  const bool byPublisher = stored::Channel.get() == publisherWithIds;
  serverId->set(byPublisher ? profile["displayId"] : me.getSID());
  roleId->set(byPublisher ? stored::PublisherUserId.get() : me.getID());
}

LABELS({"playerPage", ""}, {"created", ""}, {"playerPage/leagueLabel", hiddenLabel},
       {"playerPage/ladderLabel", hiddenLabel}, {"playerPage/arenaLabel", hiddenLabel},
       {"playerPage/zoneLabel", hiddenLabel}, {"playerPage/silver", "Talmira League, silver warzone"},
       {"playerPage/gold", "Talmira League, gold warzone"},
       {"playerPage/black", "Talmira League, black gold warzone"},
       {"playerPage/platinum", "Talmira League, platinum warzone"}, {"playerPage/roleId", "ID #"},
       {"playerPage/serverId", "server number"}, {"playerPage/exp", "experience # (from story matches)"});

}  // namespace club::profiles
