#include "Cards.h"
#include "core/Tables.h"
#include "game/card/CardColors.h"
#include "game/card/CardFace.h"

namespace club {
namespace {

struct CardFaceTest : Cards {
  CardModel card = add("Acudim4", {.lvl = 11, .upgrade = 1});

  std::string picture(const char* name) {
    const std::string& path = dynamic_cast<Image&>(*c.find(name)).sprite;
    return path.substr(path.rfind('/') + 1);
  }
  const Gradient& colors(const char* name) { return dynamic_cast<Text&>(*c.find(name)).gradient; }
  void make(int quality, bool plus) {
    card.row.set("quality", quality);
    card.row.set("qualitySpecial", plus ? 1 : 0);
  }
};

TEST_F(CardFaceTest, ALargeCardShowsItsNameLevelPositionsAndCountry) {
  card.row.set("mainPosition", "DC#DL");
  const auto item = c.open<PlayersCardItem>();
  item->initView(card);
  EXPECT_EQ(c.text("playerName"), card.getEnglishName());
  EXPECT_EQ(c.text("cname"), card.getName());
  EXPECT_EQ(c.text("playerLevel"), "11");
  EXPECT_EQ(c.text("pos"), "DC\nDL");
  EXPECT_EQ(picture("nation"), card.getNation().text() + ".png");
  EXPECT_FALSE(c.isVisible("ascendArea"));
  EXPECT_FALSE(c.isVisible("decorate"));

  item->showName(false);
  item->initView(card);
  EXPECT_FALSE(c.isVisible("cname")) << "the name must stay hidden after a new `initView`";
}

TEST_F(CardFaceTest, TheBackOfACardShowsOnlyItsQuality) {
  const auto item = c.open<PlayersCardItem>();
  item->showCardBack(card);
  EXPECT_TRUE(c.isVisible("backImg"));
  EXPECT_EQ(picture("backImg"), "CardBack_Quality4.png");
  for (const char* detail : {"playerName", "cname", "playerLevel", "pos"}) EXPECT_EQ(c.text(detail), "");
  item->initView(card);
  EXPECT_FALSE(c.isVisible("backImg"));
}

TEST_F(CardFaceTest, ShowsUpToThreeUpgradesAsStarsAndMoreAsANumber) {
  const auto item = c.open<PlayersCardItem>();
  const auto stars = [&](int upgrades) {
    card.record.set("upgrade", upgrades);
    item->initView(card);
    std::string shown;
    for (const char* star : {"s1", "s2", "s3"})
      if (c.isVisible(star)) shown += format("%g,%g ", c.find(star)->position.x, c.find(star)->position.y);
    return shown + (c.isVisible("upgradeLevel") ? c.text("upgradeLevel") : "");
  };
  EXPECT_EQ(stars(2), "0,0 0,-20 ");
  EXPECT_EQ(stars(5), "0,0 5");
  EXPECT_EQ(stars(3), "0,0 20,0 10,-20 ");
  EXPECT_EQ(stars(0), "");
}

TEST_F(CardFaceTest, SpecialCardsHaveTheirOwnFrames) {
  make(6, true);
  card.record.set("ascend", 2);
  const auto full = c.open<PlayersCardItem>();
  full->initView(card);
  EXPECT_EQ(picture("backside"), "CardBox6_Plus.png");
  EXPECT_EQ(picture("ascendIcon"), "Ascend2.png");
  EXPECT_EQ(colors("playerName"), getNameGradient("6_Plus"));
  full->destroyNow();

  c.open<CircleCardItem>()->initView(card);
  EXPECT_EQ(picture("ribbon"), "CardCircleRibbon6_Plus.png");
  EXPECT_EQ(picture("signIcon"), "CardCircleSign6_Plus.png");
  EXPECT_EQ(colors("playerName"), getCircleCardNameGradient(6));
  EXPECT_EQ(colors("playerLevel"), getLevelGradient("6")) << "round cards have no special text colours";
}

TEST_F(CardFaceTest, AnHonourStickerChangesACardsDecoration) {
  const auto decorationWith = [&](const char* type) {
    for (const auto& [ptcid, sticker] : tables()["Paster"].entries())
      if (sticker["type"].text() == type) {
        card.record.set("paster", Value::list({{{"ptid", 1}, {"ptcid", ptcid}, {"type", sticker["type"]}}}));
        break;
      }
    return circleFaceOf(card).decoration.substr(faceOf(card).decoration.rfind('/') + 1);
  };
  make(5, false);
  EXPECT_EQ(decorationWith("1"), "Paster_Circle_Decorate5.png");
  EXPECT_EQ(decorationWith("3"), "Paster_Circle_Decorate_Honor5.png");
}

TEST_F(CardFaceTest, SmallCardsUseTheSameFrameForSeveralQualities) {
  const auto item = c.open<SmallCardItem>();
  std::string frames;
  for (int quality = 1; quality <= 7; ++quality) {
    make(quality, false);
    item->initView(card);
    frames += picture("quality").substr(9, 1);
  }
  EXPECT_EQ(frames, "2234445");
}

TEST(CardColors, UnknownQualitiesUseTheColoursOfTheLowestQuality) {
  EXPECT_EQ(getNameGradient("7_Plus"), getNameGradient("1"));
  EXPECT_TRUE(getLevelGradient("3").empty()) << "quality 3 has no gradient";
}

}  // namespace
}  // namespace club
