// Each mode has its own record of what the player has done today.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <string>

#include "support/Asked.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

TEST(Today, ATourSponsorDoesNotReplaceTheDailySignIn) {
  Client c;
  GameServer server;
  const TrialClub club(40);
  club.serve(server);
  const double money = club.info["m"].num();
  EXPECT_EQ(ask(server, "transport/sign").refusal, "");
  EXPECT_EQ(ask(server, "activity/sign").refusal, "");
  EXPECT_EQ(club.info["m"], money + 20'000);
  EXPECT_NE(ask(server, "activity/sign").refusal, "");
  EXPECT_EQ(club.info["m"], money + 20'000);
  EXPECT_EQ(ask(server, "transport/index").val["transport"]["sign_times"], 1);
}

TEST(Today, NoTwoFilesUseTheSameName) {
  const std::regex call(R"re(\btoday\([\w.]+, "(\w+)")re");
  std::map<std::string, std::string> files;
  for (const auto& source : std::filesystem::recursive_directory_iterator(PROJECT_DIR "/src/trial")) {
    if (source.path().extension() != ".cpp") continue;
    const std::string file = source.path();
    std::ifstream stream(source.path());
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    for (std::sregex_iterator found(text.begin(), text.end(), call), end; found != end; ++found)
      EXPECT_EQ(files.try_emplace((*found)[1], file).first->second, file) << (*found)[1];
  }
  EXPECT_GT(files.size(), 20u);
}

}  // namespace
}  // namespace club
