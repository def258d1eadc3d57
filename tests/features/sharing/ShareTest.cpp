#include <png.h>

#include <filesystem>
#include <fstream>
#include <iterator>

#include "features/home/HomeScreen.h"
#include "features/sharing/Capture.h"
#include "game/bars/ShareButton.h"
#include "host/Files.h"
#include "host/Picture.h"
#include "support/ToldOutside.h"

namespace club::sharing {
namespace {

struct Publisher {
  ToldOutside told;
};
struct ShareTest : Publisher, HomeScreen {
  ShareTest() : HomeScreen(20, told.by({})) {
    applyAccount(club.reply());
    stored::CurrentServer.set({{"id", 3}, {"url", GameServer::address}});
  }
  void share(const std::string& occasion, const std::string& name = "") {
    go(Share, occasion, name);
    c.seconds(1);
  }
};

TEST_F(ShareTest, ThePlayerCanShareAPictureOfANewSigning) {
  int taken = 0;
  std::string words;
  events().addEvent(ShareRenderComplete, [&] {
    ++taken;
    words = c.text("descLong") + " " + c.text("descShort");
  });
  share("GachaFW", "Ann");
  EXPECT_EQ(taken, 1);
  EXPECT_EQ(words, "Ann has signed. Goalkeepers, be warned. Who signs next?");
  EXPECT_TRUE(c.isVisible("normalObj"));
  told.lines();
  c.tap("wechatBtn");
  const auto lines = told.lines("Do_Share");
  ASSERT_EQ(lines.size(), 1u);
  const size_t from = lines[0].find(c.folder());
  ASSERT_NE(from, std::string::npos) << lines[0];
  const std::string file = lines[0].substr(from, lines[0].rfind(' ') - from);
  EXPECT_TRUE(file.ends_with(".jpg"));
  EXPECT_GT(std::filesystem::file_size(file), 1000u);

  natevt().trig("ShareSDK_CloseDialog");
  c.seconds(1);
  EXPECT_EQ(dialogs().topDialog(), nullptr);

  stored::IsShareTaskComplete.set(true);
  share("Court");
  EXPECT_TRUE(c.isVisible("finishObj"));
  EXPECT_FALSE(c.isVisible("normalObj"));
}

TEST_F(ShareTest, NoPictureIsCreatedIfTheClubsDataCannotBeLoaded) {
  server.on("player/shareInfo", {.code = 999});
  share("HomeMain");
  c.tap("button2");  // closes the error message
  c.seconds(1);
  EXPECT_EQ(stage().root().find("normalObj"), nullptr);
}

TEST_F(ShareTest, SharedPicturesShowTheClubsHistoryRanksAndLineUp) {
  const Value seasons = {{"champCnt", 2}, {"seasons", 5}};
  server.on("player/shareInfo", {.val = {{"name", "Harbour Town"},
                                         {"c_t", 1'700'049'600},
                                         {"league", {{"diff", 3}, {"pos", 2}, {"total", 7}}},
                                         {"arena", {{"silver", seasons}, {"platinum", {{"seasons", 4}}}}},
                                         {"guild", "The Pier"},
                                         {"displayId", 7},
                                         {"sid", "Harbour"},
                                         {"ladderRank", 12},
                                         {"ladderSeasonScore", 34}},
                                 .delay = 1});
  std::string founded, percent, arena, about;
  size_t players = 0;
  bool isThird = false;
  events().addEvent(ShareRenderComplete, [&] {
    founded = c.text("createTime");
    percent = c.text("leaguePercent");
    arena = c.text("arena1/numTxt") + "|" + c.text("arena2/numTxt");
    about = "\n";
    for (const char* text : {"playerName", "server", "union", "ladderRank", "ladderHonor", "leagueLevel",
                             "formationName", "power", "arena1/season", "arena4/season"})
      about += c.text(text) + "\n";
    for (const char* mark : {"arena1/lightObj", "arena1/grayObj", "arena4/lightObj", "arena4/grayObj"})
      about += c.isVisible(mark) ? "1" : "0";
    players = c.find("initArea")->children().size();
    isThird = c.isVisible("leagueLine3") && !c.isVisible("leagueLine2");
  });
  share("HomeMain");
  c.seconds(1);
  EXPECT_EQ(founded, "2023-11-15");
  EXPECT_EQ(percent, "Better than 57% of the league");
  EXPECT_EQ(arena, "Titles: 2|");
  EXPECT_EQ(players, 11u);
  EXPECT_EQ(about, R"(
Harbour Town
Manager ID: 7 Harbour
Association: The Pier
12
34
League Lv.3
Formation Parallel MF 4-4-2
Power 5622
Seasons: 5
Seasons: 4
1001)");
  EXPECT_TRUE(isThird);
  EXPECT_TRUE(c.isVisible("wechatMomentsBtn"));

  server.on("player/shareInfo", {.val = {{"league", {{"diff", 0}, {"pos", 0}, {"total", 0}}}}});
  share("HomeMain");
  EXPECT_EQ(percent, "Better than 0% of the league") << "a league without ranks";
}

TEST_F(ShareTest, SharedPicturesShowTheClubsNameAndLadderRank) {
  std::string about;
  events().addEvent(ShareRenderComplete, [&] { about = c.text("playerName") + "|" + c.text("ladderRank"); });
  club.serve(server);
  share("HomeMain");
  EXPECT_EQ(about, club.info["name"].text() + "|27");
}

// Returns all visible pixels of the last picture.
std::vector<Pixel> marksOn(const std::string& file, int& width, int& height) {
  std::ifstream stream(file, std::ios::binary);
  const std::string bytes(std::istreambuf_iterator<char>(stream), {});
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  png_image_begin_read_from_memory(&image, bytes.data(), bytes.size());
  image.format = PNG_FORMAT_RGBA;
  Picture shot(width = static_cast<int>(image.width), height = static_cast<int>(image.height));
  png_image_finish_read(&image, nullptr, shot.pixels.data(), 0, nullptr);
  std::erase(shot.pixels, Pixel());
  return shot.pixels;
}

TEST_F(ShareTest, AScreenshotCanContainAQRCode) {
  int width = 0, height = 0;
  EXPECT_EQ(capture(""), "");
  captureWithQRText("");
  EXPECT_FALSE(std::filesystem::exists(files().path("screenshot", "share", "png")));
  const std::string file = capture("Assets/Badge.png");
  EXPECT_TRUE(marksOn(file, width, height).empty());
  EXPECT_EQ(width, 1334);
  EXPECT_EQ(height, 750);
  captureWithQRText("http://game.test/external/share");
  EXPECT_GT(marksOn(file, width, height).size(), 5000u) << "the code, in the place of the last picture";
}

}  // namespace
}  // namespace club::sharing
