#include "game/items/Looks.h"

#include "game/AssetFinder.h"
#include "game/Dimmed.h"
#include "game/card/CardCare.h"
#include "game/card/CardFace.h"
#include "game/card/CardPasterModel.h"
#include "libs/Text.h"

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
  return {.icon = getEquipIcon(item.id),
          .frame = getItemQualityBoard(item.getQuality()),
          .isNeededByStarter = isNeededByStarter(item.id)};
}

ItemLook equipmentPieceLook(const GameItem& item) {
  ItemLook look = equipmentLook(item);
  look.isEquipmentPiece = true;
  return look;
}

ItemLook cardLook(const GameItem& item) {
  const CardModel card = CardModel::fromCatalogue(item.id);
  const CardFace face = circleFaceOf(card);
  return {.icon = face.portrait,
          .frame = face.frame,
          .sign = face.sign,
          .ribbon = face.ribbon,
          .name = face.name,
          .level = face.level,
          .positions = join(card.getMainPositions(), " ")};
}

ItemLook cardPieceLook(const GameItem& item) {
  const std::string border = getCardPieceBox(item.isUniversalPiece(), item.getQuality());
  if (item.isUniversalPiece())
    return {.icon = "", .sign = common + "Images/CardPiece/Universal_Sign.png", .border = border};
  const std::string tag = qualityTag(item.getQuality(), item.row["qualitySpecial"].num() == 1);
  return {.icon = getPlayerIcon(item.row["pictureID"]),
          .frame = getCircleCardBox(tag),
          .border = border,
          .isCardPiece = true};
}

ItemLook stickerPieceLook(const GameItem& item) {
  return {.icon = "",
          .sign = stickers + "Paster_Piece" + item.id.text() + ".png",
          .border = getCardPieceBox(true, item.getQuality())};
}

ItemLook stickerLook(const GameItem& item) {
  const CardPasterModel sticker = CardPasterModel::fromRecord(item.record);
  const int type = sticker.getPasterType();
  return {
      .icon = getPlayerIcon(sticker.getAvatar()),
      .frame = (type == PasterMainType::Honor ? getPasterHonorQuality : getPasterQuality)(item.getQuality()),
      .sign = stickers + "Paster_Identity" + std::to_string(type) + ".png",
      .footballerOnSticker = sticker.getEnglishName(),
      .isAnotherCopy = hasSamePaster(sticker)};
}

ItemLook medalLook(const GameItem& item) {
  const bool isBroken = item.record["broken"].num() == 1;
  return {.icon = medals + item.row[isBroken ? "brokenPic" : "picIndex"].text() + ".png",
          .frame = common + "Images/ItemQualityBoard/quality_board" + item.row["boxQuality"].text() + ".png",
          .sign = medals + "Medal_Quality" + item.row["quality"].text() + ".png",
          .tint = isBroken ? dimmed : Color{}};
}

ItemLook couponLook(const GameItem& item) {
  const size_t index = static_cast<size_t>(item.id.toint()) - 1;
  if (index >= std::size(couponPictures)) return {};
  return {std::string("Assets/MorvaneRes/Game/UI/Scene/Activties/Image/LuckyWheel/") + couponPictures[index] +
          ".png"};
}

}  // namespace club
