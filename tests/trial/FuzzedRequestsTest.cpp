// Requests with strange values in all fields, or with values of other fields. The server continues, no mode
// closes for good, no balance falls below 0, and no item can be had for free repeatedly.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "libs/Durations.h"
#include "libs/Random.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/ClientRequests.h"
#include "trial/SavedClub.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

using Fields = std::vector<std::string>;

std::map<std::string, Fields> requests() {
  std::map<std::string, Fields> all = clientRequests();
  // These requests are written differently.
  all["peak/hideTeam"] = {"status"};
  all["peak/swapTeam"] = {"order"};
  for (const char* saving : {"arena/saveTeam", "peak/saveTeam", "specific/saveTeam", "team/save"})
    all[saving] = {"ptid",    "formationID", "init",     "rep",
                   "tactics", "captain",     "teamType", "isDefaultFormation"};
  return all;
}

struct FuzzedRequests : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{40};
  std::map<std::string, Fields> known = requests();
  Random chance{1};

  FuzzedRequests() {
    club.serve(server);
    const std::vector<std::string> answered = server.handledPaths();
    std::erase_if(known,
                  [&](const auto& request) { return std::ranges::count(answered, request.first) == 0; });
  }

  // Returns the paths that work without fields.
  std::set<std::string> questions() {
    joinGuild(club, 4, GuildRole::Leader);
    std::set<std::string> open;
    for (const auto& [path, fields] : known)
      if (fields.empty() && ask(server, path).refusal.empty() && !server.last().hasChangedState)
        open.insert(path);
    return open;
  }

  // Values of earlier replies by their field
  std::map<std::string, std::vector<Value>> told;
  void learn(const std::string& name, const Value& value) {
    for (const Value& item : value.items()) learn(name, item);
    for (const auto& [key, each] : value.entries()) {
      learn("id", key);
      learn(key.text(), each);
    }
    constexpr size_t enough = 200;
    if (std::vector<Value>& all = told[name]; !value.text().empty() && all.size() < enough)
      all.push_back(value);
  }
  Value oneOf(const std::vector<Value>& all) {
    return all.empty() ? Value()
                       : all[static_cast<size_t>(chance.integer(0, static_cast<int>(all.size()) - 1))];
  }
  // Values include ids of the player's own items, such as the card 1001.
  Value valueFor(const std::string& field) {
    if (chance.coin(0.5)) return oneOf(told[chance.coin(0.5) && told.contains(field) ? field : "id"]);
    return oneOf(
        parseJson(R"([null, true, -1, 0.5, 1, 2, 1e300, "", "x", "1", "d", "manager3", "trial-7", 1001,
                              [], [1001, "x"], {"1": 1001, "x": "x"}, {"peak1": 1, "peak2": 1, "peak3": 1}])")
            .elements());
  }

  // Returns the amounts of everything that is counted.
  std::map<std::string, double> goods() {
    std::map<std::string, double> all;
    for (const char* currency : {"d", "m", "sp", "fp", "lp", "pp", "bkd", "h", "gh", "sd", "bs"})
      all[currency] = club.info[currency].num();
    for (const char* kind : {"item", "equips", "equipPieces", "redPacket", "cardPiece", "pasterPiece"})
      for (const Value& one : club.player[kind].items()) all[kind] += one["num"].num();
    for (const char* kind : {"cards", "paster", "medal"})
      all[kind] = static_cast<double>(club.player[kind].size());
    return all;
  }
};

TEST_F(FuzzedRequests, NeverBreakAModeOrEarnEndlessRewards) {
  constexpr int rounds = 20, last = 10;
  const std::set<std::string> before = questions();
  std::map<std::string, int> gifts;  // in the last rounds
  for (int round = 0; round < rounds; ++round)
    for (const auto& [path, fields] : known) {
      const Value body = Value::record();
      for (const std::string& field : fields) body.set(field, valueFor(field));
      std::map<std::string, double> had = goods();
      learn("id", ask(server, path, body).val);
      bool grows = false, shrinks = false;
      for (const auto& [kind, count] : goods()) {
        EXPECT_GE(count, 0) << kind << ' ' << path << ' ' << toJson(body);
        grows |= count > had[kind];
        shrinks |= count < had[kind];
      }
      gifts[path] += round >= rounds - last && grows && !shrinks;
    }
  for (const auto& [path, times] : gifts) EXPECT_LT(times, last) << path << " gives something every time";
  c.host().time.unixTime += 40 * secondsPerDay;  // new weeks, seasons and events must start anyway
  c.host().time.unixTime += secondsPerHour;      // all breaks are over
  learn("id", ask(server, "player").val);
  EXPECT_EQ(c.errors(), "");
  EXPECT_NO_THROW(checkSerializable(club.state));
  questions();  // the first requests after a long time also update the club
  const std::set<std::string> now = questions();
  for (const std::string& path : before)
    EXPECT_TRUE(now.contains(path)) << path << ' ' << ask(server, path).refusal;
}

}  // namespace
}  // namespace club
