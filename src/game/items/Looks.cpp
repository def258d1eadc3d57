#include "game/items/Looks.h"

#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/card/CardPasterModel.h"

namespace club {
namespace {

const std::string common = "Assets/MorvaneRes/Game/UI/Common/", medals = common + "Images/Medal/",
                  stickers = common + "Card/Paster/Image/";
constexpr const char* couponPictures[] = {"wheel_ss_six", "wheel_ss_eight", "wheel_s_seven", "wheel_s_nine"};

}  // namespace

ItemLook genericItemLook(const GameItem& item) {
  return {getItemIcon(item.row["picIndex"]), getItemQualityBoard(item.getQuality())};
}

ItemLook eventItemLook(const GameItem& item) {
  return {getEventItemIcon(item.row["picIndex"]), getItemQualityBoard(item.getQuality())};
}

ItemLook equipmentLook(const GameItem& item) {
  return {getEquipIcon(item.id), getItemQualityBoard(item.getQuality())};
}

ItemLook cardLook(const GameItem& item) {
  const CardFace face = circleFaceOf(CardModel::fromCatalogue(item.id));
  return {face.portrait, face.frame, face.sign, "", face.ribbon, face.name, face.level};
}

ItemLook cardPieceLook(const GameItem& item) {
  const std::string border = getCardPieceBox(item.isUniversalPiece(), item.getQuality());
  if (item.isUniversalPiece()) return {"", "", common + "Images/CardPiece/Universal_Sign.png", border};
  const std::string tag = qualityTag(item.getQuality(), item.row["qualitySpecial"].num() == 1);
  return {getPlayerIcon(item.row["pictureID"]), getCircleCardBox(tag), "", border};
}

ItemLook stickerPieceLook(const GameItem& item) {
  return {"", "", stickers + "Paster_Piece" + item.id.text() + ".png",
          getCardPieceBox(true, item.getQuality())};
}

ItemLook stickerLook(const GameItem& item) {
  const CardPasterModel sticker = CardPasterModel::fromRecord(item.record);
  const int type = sticker.getPasterType();
  return {getPlayerIcon(sticker.getAvatar()),
          (type == PasterMainType::Honor ? getPasterHonorQuality : getPasterQuality)(item.getQuality()),
          stickers + "Paster_Identity" + std::to_string(type) + ".png"};
}

ItemLook medalLook(const GameItem& item) {
  const bool isBroken = item.record["broken"].num() == 1;
  return {.icon = medals + item.row[isBroken ? "brokenPic" : "picIndex"].text() + ".png",
          .frame = common + "Images/ItemQualityBoard/quality_board" + item.row["boxQuality"].text() + ".png",
          .sign = medals + "Medal_Quality" + item.row["quality"].text() + ".png",
          .tint = isBroken ? Color{0, 1, 1} : Color{}};
}

ItemLook couponLook(const GameItem& item) {
  const size_t index = static_cast<size_t>(item.id.toint()) - 1;
  if (index >= std::size(couponPictures)) return {};
  return {std::string("Assets/MorvaneRes/Game/UI/Scene/Activties/Image/LuckyWheel/") + couponPictures[index] +
          ".png"};
}

}  // namespace club
