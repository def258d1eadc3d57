// The trial server's side. For a real feature, this file belongs in `src/trial/<feature>`.
#include "libs/Durations.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int offered = 50, lowestPrice = 12'500;  // money
constexpr int sweepTicket = 2;

Value soldToday(const TrialClub& club) { return today(club, "offers"); }

Value offersOf(const TrialClub& club) {
  const Value sold = soldToday(club), list = Value::list();
  for (int id = 0; id < offered; ++id)
    list.push({{"ID", id},
               {"name", "Ticket " + std::to_string(id)},
               {"price", lowestPrice + id},
               {"sold", sold.has(std::to_string(id))}});
  return {{"list", list}, {"left", secondsUntilTomorrow(club)}};
}

Value buy(const TrialClub& club, const Value& body) {
  const Value sold = soldToday(club);
  const int id = body["ID"].toint();
  if (id < 0 || id >= offered || sold.has(std::to_string(id))) throw Refused{"This is sold."};
  sold.set(std::to_string(id), true);
  return sell(
      club,
      {.currency = "m", .price = lowestPrice + id * 1.0, .contents = {{"item", makeItemList(sweepTicket)}}});
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("offers/today", [=](const Value&) { return offersOf(club); });
  server.on("offers/buy", [=](const Value& body) { return buy(club, body); });
});

}  // namespace
}  // namespace club
