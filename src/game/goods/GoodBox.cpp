#include "game/goods/GoodBox.h"

#include <cmath>

#include "core/Format.h"
#include "game/AssetFinder.h"
#include "game/card/CardFace.h"
#include "game/card/CardPasterModel.h"

namespace club {

struct GoodLook {
  std::string icon, frame = {}, sign = {}, border = {}, ribbon = {};  // pictures; "" where it has none
  Gradient name = {}, level = {};                                     // colours, of cards alone
};

namespace {

constexpr double usualWidth = 82, usualFont = 16, plateHeight = 20;

// A card's count fills its plate.
double cardFont(double plate) { return plate > 25 ? std::floor(18 * plate / 25) : usualFont; }

const std::string common = "Assets/MorvaneRes/Game/UI/Common/", medals = common + "Images/Medal/",
                  stickers = common + "Card/Paster/Image/",
                  coupons = "Assets/MorvaneRes/Game/UI/Scene/Activties/Image/LuckyWheel/";

GoodLook lookOfItem(const Good& good) {
  return {getItemIcon(good.row["picIndex"]), getItemQualityBoard(good.getQuality())};
}

GoodLook lookOfExchangeItem(const Good& good) {
  return {getExchangeItemIcon(good.row["picIndex"]), getItemQualityBoard(good.getQuality())};
}

GoodLook lookOfEquipment(const Good& good) {
  return {getEquipIcon(good.id), getItemQualityBoard(good.getQuality())};
}

GoodLook lookOfCard(const Good& good) {
  const CardFace face = circleFaceOf(CardModel::catalogue(good.id));
  return {face.portrait, face.frame, face.sign, "", face.ribbon, face.name, face.level};
}

GoodLook lookOfCardPiece(const Good& good) {
  const std::string border = getCardPieceBox(good.isUniversalPiece(), good.getQuality());
  if (good.isUniversalPiece()) return {"", "", common + "Images/CardPiece/Universal_Sign.png", border};
  const std::string tag = qualityTag(good.getQuality(), good.row["qualitySpecial"].num() == 1);
  return {getPlayerIcon(good.row["pictureID"]), getCircleCardBox(tag), "", border};
}

GoodLook lookOfPasterPiece(const Good& good) {
  return {"", "", stickers + "Paster_Piece" + good.id.text() + ".png",
          getCardPieceBox(true, good.getQuality())};
}

GoodLook lookOfPaster(const Good& good) {
  const CardPasterModel sticker = CardPasterModel::of(good.record);
  const int type = sticker.getPasterType();
  return {getPlayerIcon(sticker.getAvatar()),
          (type == PasterMainType::Honor ? getPasterHonorQuality : getPasterQuality)(good.getQuality()),
          stickers + "Paster_Identity" + std::to_string(type) + ".png"};
}

GoodLook lookOfMedal(const Good& good) {
  const Value picture = good.row[good.record["broken"].num() == 1 ? "brokenPic" : "picIndex"];
  return {medals + picture.text() + ".png",
          common + "Images/ItemQualityBoard/quality_board" + good.row["boxQuality"].text() + ".png",
          medals + "Medal_Quality" + good.row["quality"].text() + ".png"};
}

GoodLook lookOfCoupon(const Good& good) { return {coupons + good.id.text() + ".png"}; }

constexpr struct {
  std::string_view kind;
  GoodLook (*look)(const Good&);
} looks[] = {{"item", lookOfItem},
             {"redPacket", lookOfItem},
             {"envelope", lookOfItem},
             {"exchangeItem", lookOfExchangeItem},
             {"eqs", lookOfEquipment},
             {"equipPiece", lookOfEquipment},
             {"card", lookOfCard},
             {"cardPiece", lookOfCardPiece},
             {"pasterPiece", lookOfPasterPiece},
             {"paster", lookOfPaster},
             {"medal", lookOfMedal},
             {"coupon", lookOfCoupon}};

GoodLook lookOf(const Good& good) {
  for (const auto& [kind, look] : looks)
    if (kind == good.kind) return look(good);
  return {};
}

}  // namespace

GoodBox::GoodBox() { size = {usualWidth, usualWidth}; }

void GoodBox::initView(const Good& good, const BoxOptions& options) {
  const GoodLook look = lookOf(good);
  showPictures(look);
  pieceSign->show(good.kind == "equipPiece");
  equipUseSymbol->hide();
  symbol->show(good.kind == "paster" && hasSamePaster(CardPasterModel::of(good.record)));
  showName(good, look, options);
  showCount(good, options);
  btnClick->onClick([good, options] {
    if (options.detail) showDetail(good, options.inBag);
  });
}

void GoodBox::showPictures(const GoodLook& look) {
  const auto put = [](Image& image, const std::string& picture) {
    image.sprite = picture;
    image.show(!picture.empty());
  };
  put(*icon, look.icon);
  put(*qualityBorder, look.frame);
  put(*sign, look.sign);
  put(*border, look.border);
  put(*nameBox, look.ribbon);
}

// Cards tell their name always.
void GoodBox::showName(const Good& good, const GoodLook& look, const BoxOptions& options) {
  const bool isCard = good.kind == "card";
  name->set(good.getName());
  name->show(options.name || isCard);
  name->gradient = look.name;
  if (options.nameColor && options.nameShadowColor) {
    name->color = *options.nameColor;
    name->shadow = *options.nameShadowColor;
  }
  playerLevel->show(isCard && options.level);
  playerLevel->gradient = look.level;
  playerLevel->set(1);
}

// Cards tell how many they are whenever they are any.
void GoodBox::showCount(const Good& good, const BoxOptions& options) {
  const bool isCard = good.kind == "card", isPlain = isCard || good.kind == "coupon";
  const bool hasCount = good.kind != "paster" && good.kind != "envelope";
  addNum->show(isCard ? good.count > 0 : options.count && hasCount);
  addNumText->set("x" + (isPlain ? Value(good.count).text() : formatNumWithUnit(good.count)));
  fixedFont_ = options.numFont > 0 ? options.numFont
               : isCard            ? cardFont(addNum->size.y)
               : isPlain           ? usualFont
                                   : 0;
  fitCount();
}

// In a larger box the count grows by half as much.
void GoodBox::fitCount() {
  const double factor = fixedFont_ > 0 ? 1 : (size.x / usualWidth + 1) / 2;
  addNumText->fontSize = fixedFont_ > 0 ? fixedFont_ : std::floor(usualFont * factor);
  if (fixedFont_ == 0) addNum->size.y = plateHeight * factor;
}

void GoodBox::start() {
  run([this]() -> Task<> {
    co_await waitForEndOfFrame();  // by then it has the size of its place
    fitCount();
  });
}

}  // namespace club
