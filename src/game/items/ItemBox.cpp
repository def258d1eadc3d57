#include "game/items/ItemBox.h"

#include <cmath>

#include "core/Format.h"
#include "game/items/Kinds.h"

namespace club {
namespace {

constexpr double usualWidth = 82, usualFont = 16, plateHeight = 20;

constexpr ItemKind unknownKind{.look = [](const GameItem&) { return ItemLook{}; }};

constexpr double cardPlateHeight = 25, cardFont = 18;
double cardFontFor(double height) {
  return height > cardPlateHeight ? std::floor(cardFont * height / cardPlateHeight) : usualFont;
}

}  // namespace

ItemBox::ItemBox() { size = {usualWidth, usualWidth}; }

void ItemBox::initView(const GameItem& item, const ItemBoxOptions& options) {
  const ItemKind& kind = item.kind.empty() ? unknownKind : findKind(item.kind);
  const ItemLook look = kind.look(item);
  showPictures(look);
  pieceSign->show(look.isEquipmentPiece);
  fragmentLabel->show((look.isCardPiece || look.isEquipmentPiece) && !options.isFragmentNamed);
  equipUseSymbol->show(look.isNeededByStarter && options.opensDetails);
  symbol->show(look.isAnotherCopy);
  playerName->set(look.footballerOnSticker.value_or(""));
  playerName->show(look.footballerOnSticker.has_value());
  showName(item, look, options);
  showCount(item, kind, options);
  btnClick->acceptTouches(options.opensDetails && hasDetailsScreen(item, options.isFromBag));
  btnClick->onClick([item, isInBag = options.isFromBag] { showDetail(item, isInBag); });
}

void ItemBox::showPictures(const ItemLook& look) {
  const auto put = [](Image& image, const std::string& picture) {
    image.sprite = picture;
    image.show(!picture.empty());
  };
  put(*icon, look.icon);
  put(*qualityBorder, look.frame);
  put(*sign, look.sign);
  put(*border, look.border);
  put(*nameBox, look.ribbon);
  qualityBorder->color = sign->color = look.tint;
}

void ItemBox::showName(const GameItem& item, const ItemLook& look, const ItemBoxOptions& options) {
  const bool isCard = item.kind == "card";
  name->set(options.isNamedBeside && !isCard ? "" : item.getName());
  name->show(options.showsName || isCard);
  name->gradient = look.name;
  if (options.nameColor && options.nameShadowColor) {
    name->color = *options.nameColor;
    name->shadow = *options.nameShadowColor;
  }
  positions->set(look.positions);
  playerLevel->show(isCard && options.showsLevel);
  playerLevel->gradient = look.level;
  playerLevel->set(item.record.has("lvl") ? item.record["lvl"].num() : 1);
}

void ItemBox::showCount(const GameItem& item, const ItemKind& kind, const ItemBoxOptions& options) {
  const bool isCard = item.kind == "card", isExact = kind.countStyle == ItemKind::CountStyle::Exact;
  addNum->show(isCard ? item.count > 0
                      : options.showsCount && kind.countStyle != ItemKind::CountStyle::Hidden);
  addNumText->setCount(isExact ? Value(item.count).text() : formatNumWithUnit(item.count));
  fixedCountFontSize_ = options.countFontSize > 0 ? options.countFontSize
                        : isCard                  ? cardFontFor(addNum->size.y)
                        : isExact                 ? usualFont
                                                  : 0;
  scaleCountText();
}

void ItemBox::scaleCountText() {
  if (fixedCountFontSize_ > 0) {
    addNumText->fontSize = fixedCountFontSize_;
    return;
  }
  const double factor = (size.x / usualWidth + 1) / 2;  // grows half as much as the box
  addNumText->fontSize = std::floor(usualFont * factor);
  addNum->size.y = plateHeight * factor;
}

void ItemBox::start() {
  run([this]() -> Task<> {
    co_await waitForEndOfFrame();  // by then, an engine's layout has set the box's size
    scaleCountText();
  });
}

LABELS({"addNumText", ""}, {"addNum", ""});

ROLES({"(fragment)", suffixRole});

ICON_LABELS({"pieceSign", ""}, {"equipUseSymbol", "(a starter needs it)"}, {"symbol", "(owned)"});

}  // namespace club
