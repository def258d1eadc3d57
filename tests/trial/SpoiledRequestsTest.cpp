// Requests as no client should send them, with strange values in all fields: the server goes on, no mode closes for good,
// and nothing is overdrawn.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

#include "libs/Random.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Guilds.h"
#include "trial/SavedClub.h"

namespace club {
namespace {

using Fields = std::vector<std::string>;

// The client's own list: the fields of each path
std::map<std::string, Fields> requests() {
  const std::regex endpoint(R"re(Endpoint\s*\w*\{\s*"(\w+/\w*)"((?:,\s*"\w+")*)\s*\})re"),
      field(R"re("(\w+)")re");
  std::map<std::string, Fields> all;
  for (const auto& header : std::filesystem::directory_iterator(PROJECT_DIR "/src/game/requests")) {
    std::ifstream file(header.path());
    const std::string text(std::istreambuf_iterator<char>(file), {});
    for (std::sregex_iterator found(text.begin(), text.end(), endpoint), end; found != end; ++found) {
      const std::string fields = (*found)[2].str();
      Fields& own = all[(*found)[1].str()];
      for (std::sregex_iterator each(fields.begin(), fields.end(), field); each != end; ++each)
        own.push_back((*each)[1].str());
    }
  }
  return all;
}

struct SpoiledRequests : testing::Test {
  Client c;
  GameServer server;
  SampleAccount club{40};
  std::map<std::string, Fields> all = requests();
  Random chance{1};

  SpoiledRequests() {
    club.serve(server);
    const std::vector<std::string> answered = server.answered();
    std::erase_if(all, [&](const auto& request) { return std::ranges::count(answered, request.first) == 0; });
  }

  // Pages that open without a word of where and what
  std::set<std::string> questions() {
    joinGuild(club, 4, GuildRole::Leader);
    std::set<std::string> open;
    for (const auto& [path, fields] : all)
      if (fields.empty() && ask(server, path).refused.empty() && !server.last().acts) open.insert(path);
    return open;
  }
  // Also what names something of his, such as the card 1001
  Value strange() {
    const Value any =
        readJson(R"([null, true, -1, 0.5, 1, 2, 1e300, "", "x", "1", "d", "manager3", "trial-7", 1001,
                                   [], [1001, "x"], {"1": 1001, "x": "x"}])");
    return any[chance.integer(0, static_cast<int>(any.size()) - 1)];
  }
};

TEST_F(SpoiledRequests, CloseNoModeForGood) {
  const std::set<std::string> before = questions();
  for (int round = 0; round < 10; ++round)
    for (const auto& [path, fields] : all) {
      const Value body = Value::record();
      for (const std::string& field : fields) body.set(field, strange());
      ask(server, path, body);
      for (const char* currency : {"d", "m", "sp", "fp", "lp", "pp", "bkd", "h", "sd", "bs"})
        EXPECT_GE(club.info[currency].num(), 0) << currency << ' ' << path << ' ' << writeJson(body);
      c.host().time.epoch += 1;
    }
  c.errors();  // what an answer throws is undone, and logged
  EXPECT_NO_THROW(checkIsKept(club.state));
  const std::set<std::string> now = questions();
  for (const std::string& path : before)
    EXPECT_TRUE(now.contains(path)) << path << ' ' << ask(server, path).refused;
}

}  // namespace
}  // namespace club
