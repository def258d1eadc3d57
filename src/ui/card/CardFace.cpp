/*
 * Turns a card into picture paths and text colours and puts them on its views. For full and round
 * cards, picturesOf collects the paths they share, faceOf or circleFaceOf adds the colours, and
 * initView copies the result into the nodes. An empty path in a CardFace means that the card lacks
 * that mark, and showMarks hides it. Small cards skip CardFace and take just a frame and a
 * portrait.
 */
#include "ui/card/CardFace.h"

#include <algorithm>

#include "libs/Text.h"
#include "ui/card/CardColors.h"
#include "ui/card/CardPasterModel.h"

namespace club {
namespace {

// The order counts: common has to be initialised before the paths that are built from it.
const std::string common = "Assets/MorvaneRes/Game/UI/Common/", ofQuality = common + "Images/CardQuality/",
                  portraits = common + "Images/PlayerIcon/", nations = common + "Images/Nationality/",
                  stickers = common + "Card/Paster/Paster_";

// Small cards have frames for the qualities 2 to 5 only.
constexpr int smallFrames[] = {2, 2, 2, 3, 4, 4, 4, 5};

// Where the stars of a full card stand, by how many there are. More than three are one star with a number.
constexpr int mostStars = 3;
// The first index is the number of stars less one, the second the star; places beyond the number
// stay zero and aren't read.
constexpr Vec2 starPlaces[mostStars][mostStars] = {
    {{0, 0}}, {{0, 0}, {0, -20}}, {{0, 0}, {20, 0}, {10, -20}}};

// Falls back when the asset is missing, so a card whose picture isn't there still shows something.
std::string pictureOr(const std::string& picture, const std::string& otherwise) {
  return hasAsset(picture) ? picture : otherwise;
}

std::string portraitOf(const CardModel& card) {
  return pictureOr(portraits + card.getAvatar().text() + ".png", portraits + "Default.png");
}

// Quality 5 gives "5", or "5_Plus" for a plus card. It serves both as the end of file names and as
// the key for colours.
std::string tagOf(const CardModel& card) {
  return std::to_string(card.getCardQuality()) + (card.isPlusCard() ? "_Plus" : "");
}

// `shape` is "Circle" for round cards.
CardFace picturesOf(const CardModel& card, const std::string& shape) {
  // A round plus card of quality 5 gets the frame CardCircleBox5_Plus.png, a full one
  // CardBox5_Plus.png.
  const std::string tag = tagOf(card) + ".png";
  CardFace face{.portrait = portraitOf(card),
                .frame = ofQuality + "Card" + shape + "Box" + tag,
                .ribbon = ofQuality + "Card" + shape + "Ribbon" + tag};
  if (card.getAscend() > 0) face.ascend = ofQuality + "Ascend" + std::to_string(card.getAscend()) + ".png";
  if (hasPaster(card)) {
    const bool honors = getPasterMainType(card) == PasterMainType::Honor;
    // The shape brings its own underscore, so a full card of quality 4 ends in
    // Paster_Decorate4.png and a round one with an honor sticker in
    // Paster_Circle_Decorate_Honor4.png.
    face.decoration =
        stickers + (shape.empty() ? "" : shape + "_") + "Decorate" + (honors ? "_Honor" : "") + tag;
  }
  return face;
}

// Sets visibility both ways, so a view filled again with another card doesn't keep the former
// one's marks.
void showMarks(const CardFace& face, Node& ascendArea, Image& ascend, Image& decoration) {
  ascendArea.show(!face.ascend.empty());
  ascend.sprite = face.ascend;
  decoration.show(!face.decoration.empty());
  decoration.sprite = face.decoration;
}

}  // namespace

CardFace faceOf(const CardModel& card) {
  CardFace face = picturesOf(card, "");
  face.name = getNameColor(tagOf(card));
  face.level = getLevelGradientColor(tagOf(card));
  return face;
}

CardFace circleFaceOf(const CardModel& card) {
  const int quality = card.getCardQuality();
  CardFace face = picturesOf(card, "Circle");
  face.sign = ofQuality + "CardCircleSign" + tagOf(card) + ".png";
  face.name = getNameGradientColorWithCircleCard(quality);
  // The colours of round cards go by the bare quality, so a plus card has the same ones; its sign
  // differs.
  face.level = getLevelGradientColor(std::to_string(quality));
  face.figures = getFormationCardLevelAndPowerColor(quality);
  return face;
}

void PlayersCardItem::initView(const CardModel& card) {
  const CardFace face = faceOf(card);
  backside->sprite = face.frame;
  ribbon->sprite = face.ribbon;
  playerIcon->sprite = face.portrait;
  nation->sprite = pictureOr(nations + card.getNation().text() + ".png", nations + "China.png");
  playerName->set(card.getNameByEnglish());
  cname->set(card.getName());
  playerLevel->set(card.getLevel());
  pos->set(join(card.getPosByChina(), "\n"));
  playerName->gradient = pos->gradient = face.name;
  playerLevel->gradient = face.level;
  showUpgrade(card.getUpgrade());
  showMarks(face, *ascendArea, *ascendIcon, *decorate);
}

void PlayersCardItem::isShowName(bool shows) { cname->show(shows); }

// With 2 upgrades two stars show at (0, 0) and (0, -20); with 5 a single star shows at (0, 0) with
// the number 5.
void PlayersCardItem::showUpgrade(int upgrades) {
  starArea->show(upgrades > 0);
  upgradeLevel->show(upgrades > mostStars);
  upgradeLevel->set(upgrades);
  const int count = upgrades > mostStars ? 1 : upgrades;
  for (int i = 0; i < mostStars; ++i) {
    stars[i]->show(i < count);
    // The check also guards the index: with no upgrades, count - 1 would be -1.
    if (i < count) stars[i]->position = starPlaces[count - 1][i];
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
  // The clamp keeps the index inside the eight entries: quality 6 gives frame 4, and a 9 counts as
  // 7 and gives frame 5.
  const int frame = smallFrames[std::clamp(card.getCardQuality(), 0, 7)];
  quality->sprite = ofQuality + "AvatarBox" + std::to_string(frame) + ".png";
  playerIcon->sprite = portraitOf(card);
}

}  // namespace club
