#include "trial/ServeHome.h"

#include <algorithm>
#include <memory>

#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {
namespace {

using Club = std::shared_ptr<SampleAccount>;

constexpr int daysOfCalendar = 30, diamondDay = 5;                    // every fifth day brings diamonds
constexpr int energyBought = 60, energyCap = 120, energyEvery = 360;  // seconds a point
constexpr int purchasesADay = 10, firstPrice = 50;
constexpr int renamePrice = 500;
constexpr const char* giftCode = "HARBOUR";
constexpr int wrongCode = 1, tooDear = 2;  // failures

Value signCalendar() {
  const Value days = Value::record();
  for (int day = 1; day <= daysOfCalendar; ++day)
    days.set(std::to_string(day),
             {{"contents", day % diamondDay == 0 ? Value{{"d", 50}} : Value{{"m", 20'000}}}});
  return {{"type", "Sign"}, {"id", 1}, {"isSigned", false}, {"lastDay", 0}, {"sign", days}};
}

void serveSignIn(const Club& club, GameServer& server) {
  const Value calendar = signCalendar();
  const Value grounds = {{"list", {{"Stadium", {{"lvl", 1}}}, {"Scout", {{"lvl", 1}}}}},
                         {"cd", Value::record()}};
  server.on("player/homeEvent", [club, calendar, grounds](const Value&) {
    return ServerAnswer{
        .val = {{"sp", club->info["sp"]}, {"build", grounds}, {"signNote", Value::list({calendar})}}};
  });
  server.on("activity/sign", [club, calendar](const Value&) {
    const int day = calendar["lastDay"].toint() + 1;
    calendar.set("lastDay", day);
    calendar.set("isSigned", true);
    return ServerAnswer{.val = {{"lastDay", day},
                                {"contents", club->give(calendar["sign"][std::to_string(day)]["contents"])}}};
  });
}

void serveEnergy(const Club& club, GameServer& server) {
  const Value offer = {{"cnt", 0}, {"totalCnt", purchasesADay}, {"cost", firstPrice}};
  server.on("user/getSPInfo", [offer](const Value&) { return ServerAnswer{.val = offer}; });
  server.on("user/spRecover", [club](const Value&) {
    const double missing = std::max(0.0, energyCap - club->info["sp"].num());
    return ServerAnswer{.val = {{"sp", club->info["sp"]},
                                {"next", missing > 0 ? energyEvery : 0},
                                {"full", missing * energyEvery}}};
  });
  server.on("user/buySP", [club, offer](const Value&) {
    const Value cost = club->pay("d", offer["cost"].num());
    club->give({{"sp", energyBought}});
    offer.set("cnt", offer["cnt"].num() + 1);
    offer.set("cost", offer["cost"].num() + firstPrice);
    return ServerAnswer{.val = {{"cost", cost}, {"sp", {{"curr_num", club->info["sp"]}}}, {"info", offer}}};
  });
}

void serveSettings(const Club& club, GameServer& server) {
  const Value settings = {{"changeName", 0},
                          {"logoShirt", {{"useSpecific", ""}, {"specificTeam", {{"Brennor", 1}}}}}};
  server.on("player/setting", [settings](const Value&) { return ServerAnswer{.val = settings}; });
  server.on("player/changeName", [club, settings](const Value& body) {
    const double price = settings["changeName"].num();
    if (club->info["d"].num() < price)
      return ServerAnswer{.val = "You have too few diamonds.", .code = tooDear};
    const Value cost = club->pay("d", price);
    settings.set("changeName", renamePrice);
    club->info.set("name", body["name"]);
    return ServerAnswer{.val = {{"cost", cost}}};
  });
  server.on("player/useSpecificTeam", [club, settings](const Value& body) {
    const Value worn = body["use"].truth() ? body["ID"] : Value("");
    settings["logoShirt"].set("useSpecific", worn);
    club->info.set("specificTeam", worn);
    return ServerAnswer{.val = Value::joined(settings["logoShirt"].clone(), {{"logo", club->info["logo"]}})};
  });
}

}  // namespace

void serveHome(const SampleAccount& account, GameServer& server) {
  const auto club = std::make_shared<SampleAccount>(account);
  serveSignIn(club, server);
  serveEnergy(club, server);
  serveSettings(club, server);
  server.on("activationCode/exchange", [](const Value& body) {
    return body["code"] == giftCode ? ServerAnswer{}
                                    : ServerAnswer{.val = "There is no such code.", .code = wrongCode};
  });
}

}  // namespace club
