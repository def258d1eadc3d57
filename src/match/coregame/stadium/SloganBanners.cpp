#include "match/coregame/stadium/SloganBanners.h"

#include <algorithm>

#include "game/match/MatchInfoModel.h"
#include "host/Prop.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

constexpr std::string_view clubs[] = {"Oskavel",   "Pendrow",  "Hollvard", "Quintara", "Brennor",
                                      "Ferrowick", "Skellan",  "Umbrast",  "Garrowen", "Wyndale",
                                      "Rookhaven", "Esterlow", "Kelvarro", "Tavelor"};

constexpr std::string_view bannerNames[] = {"A1", "A2", "A3", "B1", "B2", "B3",
                                            "C1", "C2", "C3", "D1", "D2", "D3"};

bool isVisitorsBanner(std::string_view banner, bool isSplit) {
  return banner == "A1" || banner == "C1" || (isSplit && (banner == "B1" || banner == "D1"));
}

std::string slogan(const Value& crest, char number) {
  const std::string id = crest.text();
  const auto club =
      std::ranges::find_if(clubs, [&](auto name) { return id == std::string(name) + "Player"; });
  if (club == std::end(clubs)) return "";
  const std::string name(*club);
  return "Assets/MorvaneRes/Game/Models/Stadium/Textures/Slogan/" + name + '/' + name + '0' + number + ".jpg";
}

}  // namespace

SloganBanners::SloganBanners(const MatchInfoModel& info) {
  const Value base = info.getBaseInfo();
  const Value type = base["spectatorsType"];
  const bool isSplit = type.isNumber() && type == 2;  // intended: a server's text "2" splits only the stands
  Value hosts = info.getPlayerTeamData()["logo"], visitors = info.getOpponentTeamData()["logo"];
  if (base["home"] != Ground::Home) std::swap(hosts, visitors);

  for (const std::string_view bannerName : bannerNames) {
    const bool isVisiting = isVisitorsBanner(bannerName, isSplit);
    const std::string picture = isVisiting ? slogan(visitors, '1') : slogan(hosts, bannerName.back());
    const auto banner = addPart<Prop>(*this, std::string(bannerName));
    banner->material.set("_MainTex", picture);
    banner->show(!picture.empty());
  }
}

}  // namespace club::match
