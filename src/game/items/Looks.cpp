#include "game/items/Looks.h"

#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/card/CardPasterModel.h"

namespace club {
namespace {

const std::string common = "Assets/MorvaneRes/Game/UI/Common/", medals = common + "Images/Medal/",
                  stickers = common + "Card/Paster/Image/";
constexpr const char* coupons[] = {"wheel_ss_six", "wheel_ss_eight", "wheel_s_seven", "wheel_s_nine"};

}  // namespace

ItemLook genericItemLook(const GameItem& good) {
  return {getItemIcon(good.row["picIndex"]), getItemQualityBoard(good.getQuality())};
}

ItemLook exchangeItemLook(const GameItem& good) {
  return {getExchangeItemIcon(good.row["picIndex"]), getItemQualityBoard(good.getQuality())};
}

ItemLook equipmentLook(const GameItem& good) {
  return {getEquipIcon(good.id), getItemQualityBoard(good.getQuality())};
}

ItemLook cardLook(const GameItem& good) {
  const CardFace face = circleFaceOf(CardModel::catalogue(good.id));
  return {face.portrait, face.frame, face.sign, "", face.ribbon, face.name, face.level};
}

ItemLook cardPieceLook(const GameItem& good) {
  const std::string border = getCardPieceBox(good.isUniversalPiece(), good.getQuality());
  if (good.isUniversalPiece()) return {"", "", common + "Images/CardPiece/Universal_Sign.png", border};
  const std::string tag = qualityTag(good.getQuality(), good.row["qualitySpecial"].num() == 1);
  return {getPlayerIcon(good.row["pictureID"]), getCircleCardBox(tag), "", border};
}

ItemLook stickerPieceLook(const GameItem& good) {
  return {"", "", stickers + "Paster_Piece" + good.id.text() + ".png",
          getCardPieceBox(true, good.getQuality())};
}

ItemLook stickerLook(const GameItem& good) {
  const CardPasterModel sticker = CardPasterModel::of(good.record);
  const int type = sticker.getPasterType();
  return {getPlayerIcon(sticker.getAvatar()),
          (type == PasterMainType::Honor ? getPasterHonorQuality : getPasterQuality)(good.getQuality()),
          stickers + "Paster_Identity" + std::to_string(type) + ".png"};
}

ItemLook medalLook(const GameItem& good) {
  const bool isBroken = good.record["broken"].num() == 1;
  return {.icon = medals + good.row[isBroken ? "brokenPic" : "picIndex"].text() + ".png",
          .frame = common + "Images/ItemQualityBoard/quality_board" + good.row["boxQuality"].text() + ".png",
          .sign = medals + "Medal_Quality" + good.row["quality"].text() + ".png",
          .tint = isBroken ? Color{0, 1, 1} : Color{}};
}

ItemLook couponLook(const GameItem& good) {
  const size_t index = static_cast<size_t>(good.id.toint()) - 1;
  if (index >= std::size(coupons)) return {};
  return {std::string("Assets/MorvaneRes/Game/UI/Scene/Activties/Image/LuckyWheel/") + coupons[index] +
          ".png"};
}

}  // namespace club
