#include "game/items/ItemBox.h"

#include <cmath>

#include "core/Format.h"
#include "game/card/CardPasterModel.h"
#include "game/items/Kinds.h"
#include "host/Labels.h"

namespace club {

namespace {

constexpr double usualWidth = 82, usualFont = 16, plateHeight = 20;

// The number on a card fills the height of its plate.
double cardFont(double plate) { return plate > 25 ? std::floor(18 * plate / 25) : usualFont; }

}  // namespace

ItemBox::ItemBox() { size = {usualWidth, usualWidth}; }

void ItemBox::initView(const GameItem& good, const ItemBoxOptions& options) {
  const ItemLook look = good.kind.empty() ? ItemLook{} : kindOf(good.kind).look(good);
  showPictures(look);
  pieceSign->show(good.kind == "equipPiece");
  equipUseSymbol->hide();
  symbol->show(good.kind == "paster" && hasSamePaster(CardPasterModel::of(good.record)));
  playerName->show(good.kind == "paster");
  playerName->set(CardPasterModel::of(good.record).getNameByEnglish());
  showName(good, look, options);
  showCount(good, options);
  btnClick->onPointEventHandle(options.detail && hasDetail(good, options.inBag));
  btnClick->onClick([good, inBag = options.inBag] { showDetail(good, inBag); });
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

// The name of a card is always shown.
void ItemBox::showName(const GameItem& good, const ItemLook& look, const ItemBoxOptions& options) {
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
  playerLevel->set(good.record.has("lvl") ? good.record["lvl"].num() : 1);  // new cards start at level 1
}

// The number of a card is shown if it's above 0.
void ItemBox::showCount(const GameItem& good, const ItemBoxOptions& options) {
  const bool isCard = good.kind == "card", isPlain = isCard || good.kind == "coupon";
  const bool hasCount = good.kind != "paster" && good.kind != "envelope";
  addNum->show(isCard ? good.count > 0 : options.count && hasCount);
  addNumText->set("x" + (isPlain ? Value(good.count).text() : formatNumWithUnit(good.count)));
  initialFontSize_ = options.numFont > 0 ? options.numFont
                     : isCard            ? cardFont(addNum->size.y)
                     : isPlain           ? usualFont
                                         : 0;
  fitCountText();
}

// In a larger box the number grows too, but only half as much.
void ItemBox::fitCountText() {
  const double factor = initialFontSize_ > 0 ? 1 : (size.x / usualWidth + 1) / 2;
  addNumText->fontSize = initialFontSize_ > 0 ? initialFontSize_ : std::floor(usualFont * factor);
  if (initialFontSize_ == 0) addNum->size.y = plateHeight * factor;
}

void ItemBox::start() {
  run([this]() -> Task<> {
    co_await waitForEndOfFrame();  // by then the layout has set the box's size
    fitCountText();
  });
}

LABELS({"addNumText", ""}, {"addNum", ""});

ICON_LABELS({"pieceSign", "(fragment)"}, {"equipUseSymbol", "(a starter needs it)"},
            {"symbol", "(you have one)"});

}  // namespace club
