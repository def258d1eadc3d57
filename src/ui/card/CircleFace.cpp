/*
 * Gathers the pictures and colours of a round card into one CircleFace, without touching a view.
 * The quality is first limited to the rows of the colour table, and that limited number then picks
 * both the colours and the file names. Ascends and stickers that a card lacks leave their paths
 * empty.
 */
#include "ui/card/CircleFace.h"

#include <algorithm>

#include "host/Ui.h"
#include "ui/card/CardPasterModel.h"

namespace club {
namespace {

const std::string common = "Assets/MorvaneRes/Game/UI/Common/", ofQuality = common + "Images/CardQuality/",
                  portraits = common + "Images/PlayerIcon/",
                  stickers = common + "Card/Paster/Paster_Circle_Decorate";

// The text's colours by the card's quality, from 1: the name from its beginning and to its end, and the
// figures
struct Colors {
  // The name needs two colours for its gradient, the figures one.
  Color name, nameEnd, figures;
};
// Brings channels of 0 to 255 down to 0 to 1, the scale of the name colours below: an alpha of 230
// becomes about 0.9.
constexpr Color rgb(double r, double g, double b, double a = 255) {
  return {r / 255, g / 255, b / 255, a / 255};
}
// Row 0 belongs to quality 1. The number of rows is also the highest quality that circleFaceOf
// lets through, so a new row raises that limit.
constexpr Colors colors[] = {{{0.929, 0.929, 0.929}, {0.69, 0.69, 0.69}, rgb(49, 49, 39)},
                             {{1, 0.933, 0.875}, {0.592, 0.447, 0.294}, rgb(115, 87, 52)},
                             {{0.957, 0.969, 0.969}, {0.667, 0.729, 0.749}, rgb(108, 109, 109)},
                             {{1, 0.969, 0.702}, {0.796, 0.627, 0.235}, rgb(137, 122, 10)},
                             {{1, 0.945, 0.722}, {0.922, 0.737, 0.325}, rgb(255, 255, 255, 230)},
                             {{1, 0.969, 0.703}, {0.796, 0.627, 0.235}, rgb(148, 135, 74)},
                             {{1, 0.996, 0.796}, {0.796, 0.627, 0.235}, rgb(6, 23, 74)}};
constexpr double nameTurns = 0.3;  // where its colour begins to change

std::string portraitOf(const CardModel& card) {
  const std::string own = portraits + card.getAvatar().text() + ".png";
  return hasAsset(own) ? own : portraits + "Default.png";
}

// The tag already ends in ".png", so an honor sticker at quality 3 gives
// Paster_Circle_Decorate_Honor3.png.
std::string decorationOf(const CardModel& card, const std::string& tag) {
  if (!hasPaster(card)) return "";
  return stickers + (getPasterMainType(card) == PasterMainType::Honor ? "_Honor" : "") + tag;
}

}  // namespace

CircleFace circleFaceOf(const CardModel& card) {
  // Keeps the row index valid: quality 0 is treated as 1 and 9 as 7, for the pictures too.
  const int quality = std::clamp(card.getCardQuality(), 1, static_cast<int>(std::size(colors)));
  const Colors& text = colors[quality - 1];
  const std::string tag = std::to_string(quality) + (card.isPlusCard() ? "_Plus.png" : ".png");
  const int ascends = card.getAscend();
  return {.portrait = portraitOf(card),
          .frame = ofQuality + "CardCircleBox" + tag,
          .ribbon = ofQuality + "CardCircleRibbon" + tag,
          .sign = ofQuality + "CardCircleSign" + tag,
          .ascend = ascends > 0 ? ofQuality + "Ascend" + std::to_string(ascends) + ".png" : "",
          .decoration = decorationOf(card, tag),
          .name = {{0, text.name}, {nameTurns, text.name}, {1, text.nameEnd}},
          .figures = text.figures};
}

}  // namespace club
