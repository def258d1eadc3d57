#include "game/card/CardFace.h"

#include "game/AssetFinder.h"
#include "game/card/CardColors.h"
#include "game/card/CardPasterModel.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/Resources.h"

namespace club {
namespace {

constexpr int maxStars = 3;
constexpr Vec2 starPositions[maxStars][maxStars] = {
    {{0, 0}}, {{0, 0}, {0, -20}}, {{0, 0}, {20, 0}, {10, -20}}};

std::string qualityTagOf(const CardModel& card) {
  return qualityTag(card.getCardQuality(), card.isPlusCard());
}

std::string ascensionSignOf(const CardModel& card) {
  return card.getAscensions() > 0 ? getCardAscendSign(card.getAscensions()) : "";
}

std::string decorationOf(const CardModel& card, const PicturePathById& plain, const PicturePathById& honor) {
  if (!hasPaster(card)) return "";
  return (getPasterMainType(card) == PasterMainType::Honor ? honor : plain)(qualityTagOf(card));
}

void showMarks(const CardFace& face, Node& ascendArea, Image& ascend, Image& decoration) {
  ascendArea.show(!face.ascend.empty());
  ascend.sprite = face.ascend;
  decoration.show(!face.decoration.empty());
  decoration.sprite = face.decoration;
}

}  // namespace

std::string getQualitySign(const std::string& tag) {
  constexpr const char* signs[] = {"", "D", "C", "B", "A", "S", "SS", "SSS"};
  const int quality = Value(tag.substr(0, 1)).toint();
  const bool isPlus = tag.size() > 1;
  if (quality < 1 || quality >= std::ssize(signs) || tag != qualityTag(quality, isPlus)) return "";
  return signs[quality] + std::string(isPlus ? "+" : "");
}

CardFace faceOf(const CardModel& card) {
  const std::string tag = qualityTagOf(card);
  return {.portrait = getPlayerIcon(card.getAvatar()),
          .frame = getCardBox(tag),
          .ribbon = getCardRibbon(tag),
          .ascend = ascensionSignOf(card),
          .decoration = decorationOf(card, getPasterDecorate, getPasterHonorDecorate),
          .name = getNameGradient(tag),
          .level = getLevelGradient(tag)};
}

CardFace circleFaceOf(const CardModel& card) {
  const std::string tag = qualityTagOf(card);
  const int quality = card.getCardQuality();
  return {.portrait = getPlayerIcon(card.getAvatar()),
          .frame = getCircleCardBox(tag),
          .ribbon = getCircleCardRibbon(tag),
          .sign = getCircleCardSign(tag),
          .ascend = ascensionSignOf(card),
          .decoration = decorationOf(card, getCirclePasterDecorate, getCirclePasterHonorDecorate),
          .name = getCircleCardNameGradient(quality),
          .level = getLevelGradient(std::to_string(quality)),
          .figures = getFormationCardLevelAndPowerColor(quality)};
}

void PlayersCardItem::initView(const CardModel& card) {
  const CardFace face = faceOf(card);
  backside->sprite = face.frame;
  ribbon->sprite = face.ribbon;
  playerIcon->sprite = face.portrait;
  nation->sprite = getNationIcon(card.getNation());
  playerName->set(card.getEnglishName());
  cname->set(card.getName());
  playerLevel->set(card.getLevel());
  pos->set(join(card.getMainPositions(), "\n"));
  playerName->gradient = pos->gradient = face.name;
  playerLevel->gradient = face.level;
  showUpgrade(card.getUpgrade());
  showMarks(face, *ascendArea, *ascendIcon, *decorate);
  backImg->hide();
}

void PlayersCardItem::showCardBack(const CardModel& card) {
  backImg->sprite =
      resources().loadRes("Assets/MorvaneRes/Game/UI/Common/Images/CardQuality/CardBack_Quality" +
                          std::to_string(card.getCardQuality()) + ".png");
  backImg->show();
}

void PlayersCardItem::showName(bool isVisible) { cname->show(isVisible); }

void PlayersCardItem::showUpgrade(int upgrades) {
  starArea->show(upgrades > 0);
  upgradeLevel->show(upgrades > maxStars);
  upgradeLevel->set(upgrades);
  upgradeInWords->set('+' + std::to_string(upgrades));
  const int count = upgrades > maxStars ? 1 : upgrades;
  for (int i = 0; i < maxStars; ++i) {
    stars[i]->show(i < count);
    if (i < count) stars[i]->position = starPositions[count - 1][i];
  }
}

void CircleCardItem::initView(const CardModel& card) {
  const CardFace face = circleFaceOf(card);
  backside->sprite = face.frame;
  ribbon->sprite = face.ribbon;
  signIcon->sprite = face.sign;
  playerIcon->sprite = face.portrait;
  playerName->set(card.getName());
  playerName->gradient = face.name;
  playerLevel->set(card.getLevel());
  playerLevel->gradient = face.level;
  showMarks(face, *ascendArea, *ascend, *decorate);
}

void SmallCardItem::initView(const CardModel& card) {
  quality->sprite = getCardAvatarBox(card.getCardQuality());
  grade->set(getQualitySign(qualityTagOf(card)));
  playerIcon->sprite = getPlayerIcon(card.getAvatar());
}

LABELS({"starArea", ""}, {"upgradeLevel", hiddenLabel}, {"upgradeInWords", ""});

ICON_LABELS({"starArea/s1", ""}, {"starArea/s2", ""}, {"starArea/s3", ""}, {"backImg", ""});

}  // namespace club
