#include <gtest/gtest.h>

#include "game/club/KitTextures.h"
#include "host/Host.h"
#include "support/Client.h"

namespace club {
namespace {

struct KitTextures : testing::Test {
  Client c;

  Value shirtOf(const Value& kit) {
    Value shirt;
    launch([&]() -> Task<> { shirt = co_await generateBaseTexture(kit); });
    EXPECT_TRUE(shirt.isAbsent()) << "textures must be ready only at the end of the frame";
    c.frames();
    return shirt;
  }
};

std::string nameOf(const Value& picture) {
  const std::string path = picture.text();
  return path.substr(path.rfind('/') + 1);
}

}  // namespace

TEST_F(KitTextures, TheSponsorsLogoContrastsWithTheShirt) {
  const struct {
    const char *mask, *main, *second, *advert;
  } cases[] = {{"Mask_01", "1,1,1,1", "0,0,0,1", "LogoBlack.png"},
               {"Mask_01", "0.5,0.5,0.5,1", "1,1,1,1", "LogoWhite.png"},
               {"Mask_02", "0.5,0.5,0.5,1", "1,1,1,1", "LogoBlack.png"}};
  for (const auto& [mask, main, second, advert] : cases)
    EXPECT_EQ(
        nameOf(shirtOf({{"mask", mask}, {"maskRedChannel", main}, {"maskGreenChannel", second}})["chestAd"]),
        advert)
        << mask << " in " << main;
}

TEST_F(KitTextures, AMissingPatternIsReplacedByAPlainOne) {
  assets().remove("Assets/MorvaneRes/Game/ClothMaker/Textures/ClothMask/Mask_99/Mask_99.jpg");
  EXPECT_EQ(nameOf(shirtOf({{"mask", "Mask_99"}})["mask"]), "Mask_01.jpg");
  EXPECT_EQ(nameOf(shirtOf({{"mask", "Mask_98"}})["mask"]), "Mask_98.jpg");
}

TEST_F(KitTextures, EachShirtNameGetsItsOwnCellInTheTexture) {
  Value names;
  launch([&]() -> Task<> {
    names = co_await generateNameAndNumberTexture(NameNumType::NameTop, {{"ANN", 10}, {"BEA", {}}});
  });
  c.frames();
  EXPECT_EQ(names["cells"][0]["number"], 10);
  EXPECT_EQ(names["cells"][1]["number"], 2) << "without a shirt number, the position must be shown";

  const struct {
    int place;
    double u, v;
  } cells[] = {{1, 0, 0}, {5, 0.8, 0}, {6, 0, 0.25}, {10, 0.8, 0.25}, {20, 0.8, 0.75}};
  for (const auto& [place, u, v] : cells) {
    EXPECT_DOUBLE_EQ(getUVWH(place)["u"].num(), u) << place;
    EXPECT_DOUBLE_EQ(getUVWH(place)["v"].num(), v) << place;
  }
}

}  // namespace club
