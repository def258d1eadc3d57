#include "game/AssetFinder.h"
#include "support/Client.h"

namespace club {
namespace {

std::string in(const std::string& path) { return "Assets/MorvaneRes/Game/UI/" + path; }

TEST(AssetFinder, FindsPicturesById) {
  Client c;
  EXPECT_EQ(getPlayerIcon("P7"), in("Common/Images/PlayerIcon/P7.png"));
  EXPECT_EQ(getCardBox(qualityTag(6, true)), in("Common/Images/CardQuality/CardBox6_Plus.png"));
  EXPECT_EQ(getSponsorIcon(3, true), in("Scene/Transfort/Images/Logo/Logo_3_Little.png"));
  EXPECT_EQ(getPositionQualityPoint(7), in("Scene/Home/Images/PositionPointGold.png"));
  EXPECT_THROW(getPositionQualityPoint(8), std::out_of_range);
  std::string frames;
  for (int quality = 0; quality <= 7; ++quality) frames += getCardAvatarBox(quality).rbegin()[4];
  EXPECT_EQ(frames, "22234445");
  EXPECT_EQ(getCardPieceBox(true, 7), in("Common/Images/CardPiece/Universal_Quality.png"));
  EXPECT_EQ(getCardPieceBox(false, 7), in("Common/Images/CardPiece/Piece_Quality_7.png"));
  EXPECT_EQ(getCardPieceBox(false, 6), in("Common/Images/CardPiece/Normal_Quality.png"));
  std::string draws;
  for (const Value& layout : {Value(), Value("none"), Value(0), Value(1), Value(2), Value("3"), Value(4)})
    draws += getStoreGachaIconByLayout(layout).substr(in("Scene/Store/Images/").size(), 2);
  EXPECT_EQ(draws, "A1A1A1A2B2C1B2");
}

TEST(AssetFinder, ReplacesMissingPicturesWithDefaults) {
  Client c;
  for (const char* none :
       {"Common/Images/PlayerIcon/P7.png", "Common/Images/ItemIcon/9.png",
        "Common/Images/ExchangeItemIcon/9.png", "Common/Images/EquipIcon/9.png", "Scene/Store/Images/9.png"})
    assets().remove(in(none));
  EXPECT_EQ(getPlayerIcon("P7"), in("Common/Images/PlayerIcon/Default.png"));
  EXPECT_EQ(getPlayerIcon({}), in("Common/Images/PlayerIcon/Default.png"));
  EXPECT_EQ(getEventItemIcon(9), in("Common/Images/ItemIcon/1301.png"));
  EXPECT_EQ(getEquipIcon(9), "");
  EXPECT_TRUE(getStoreItemIcon(9).isItemIcon);
  EXPECT_EQ(getStoreItemIcon(9).path, in("Common/Images/ItemIcon/1301.png"));
  EXPECT_FALSE(getStoreItemIcon(8).isItemIcon);
}

}  // namespace
}  // namespace club
