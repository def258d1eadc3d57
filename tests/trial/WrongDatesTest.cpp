// The computer shows wrong dates at some starts and the right date a minute later. The player must not lose
// anything.
#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

#include "libs/Durations.h"
#include "libs/Random.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "support/NoLadderAttacks.h"
#include "trial/TrialClub.h"
#include "trial/charge/MonthCards.h"

namespace club {
namespace {

struct Visit {
  double date;
  std::vector<double> wrong;  // the first date of each start
};

std::vector<double> wrongDates(double date, Random& chance) {
  std::vector<double> all;
  for (int starts = chance.integer(1, 3); starts > 0; --starts) {
    const int days = chance.integer(1, 40) * (chance.integer(0, 1) == 1 ? 1 : -1);
    switch (chance.integer(1, 4)) {
      case 1: all.push_back(starts); break;  // 1970
      case 2: all.push_back(date + days / 10 * 365.0 * secondsPerDay); break;
      default: all.push_back(date + 1.0 * days * secondsPerDay);
    }
  }
  return all;
}

// The player visits his club nearly every day.
std::vector<Visit> visitsBy(Random& chance) {
  std::vector<Visit> visits;
  for (int visit = 0, day = 20'000; visit < 40; ++visit) {
    day += chance.integer(1, 4) == 1 ? chance.integer(2, 12) : 1;
    const double date = 1.0 * day * secondsPerDay + chance.integer(5, 22) * secondsPerHour;
    visits.push_back({date, {}});
    if (visit > 0 && chance.integer(1, 4) == 1) visits.back().wrong = wrongDates(date, chance);
  }
  return visits;
}

using Belongings = std::map<std::string, double>;

std::vector<Belongings> belongingsAfterEachVisit(Host& host, const std::vector<Visit>& visits,
                                                 bool isWrongAtTimes) {
  constexpr int untilNextCard = 12;  // in visits
  host.time.unixTime = visits.front().date;
  const TrialClub club{40};
  GameServer server;
  club.serve(server);
  preventLadderAttacks(club);
  std::vector<Belongings> all;
  for (const Visit& visit : visits) {
    for (const double date : isWrongAtTimes ? visit.wrong : std::vector<double>()) {
      host.time.unixTime = date;
      for (const char* path : {"player", "mail/", "reward/info", "activity/activityList"}) ask(server, path);
    }
    host.time.unixTime = visit.date + secondsPerMinute;
    if (all.size() % untilNextCard == 0) {
      const Value order = ask(server, "pay/init", {{"product", "trial.month"}}).val["order_id"];
      ask(server, "pay/test", {{"orderID", order}});
    }
    ask(server, "activity/sign");
    // A wrong date can end an event early, which leaves fewer days for its goals.
    for (const Value& mail : ask(server, "mail/").val.items())
      if (mail["desc"] != "You hadn't collected this when the event ended.")
        ask(server, "mail/collect", {{"mid", mail["mid"]}});
    ask(server, "reward/receive", {{"rewardID", monthCardTaskId}});
    const Value deeds = club.state["deeds"], ladder = club.state["ladder"];
    all.push_back({{"days of a card", monthCardGiftsLeft(club, monthCardTaskId)},
                   {"diamonds", club.info["d"].num()},
                   {"gifts", deeds["activity/sign"].num() + deeds["reward/receive"].num()},
                   {"seasons", ladder["forgotten"].num() + static_cast<double>(ladder["seasons"].size())}});
    host.time.unixTime += 10 * secondsPerMinute;
    ask(server, "mail/");
  }
  return all;
}

TEST(WrongDates, NeverCostThePlayerAnyRewards) {
  Client c;
  for (int seed = 1; seed <= 6; ++seed) {
    Random chance(seed);
    const std::vector<Visit> visits = visitsBy(chance);
    const std::vector<Belongings> right = belongingsAfterEachVisit(c.host(), visits, false),
                                  other = belongingsAfterEachVisit(c.host(), visits, true);
    for (size_t visit = 0; visit < visits.size(); ++visit)
      for (const auto& [what, amount] : right[visit])
        ASSERT_GE(other[visit].at(what), amount) << what << " at visit " << visit << " of history " << seed;
  }
}

}  // namespace
}  // namespace club
