#include "terminal/Texts.h"

#include <algorithm>

#include "core/Format.h"
#include "game/card/CardFace.h"
#include "game/card/PowerCounter.h"
#include "game/items/ItemBox.h"
#include "game/match/Score.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "host/ClarifiedText.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Pictures.h"
#include "terminal/PlainText.h"
#include "tessel/VmButton.h"
#include "tessel/control/RankMark.h"

namespace club::terminal {
namespace {

// ---- Neighbours ----

bool hasVisibleSibling(const Node& node, auto isWanted) {
  return node.parent() && hasVisibleChild(*node.parent(), isWanted);
}

std::string textOf(const Node& node) {
  if (const auto* clarified = dynamic_cast<const ClarifiedText*>(&node))
    return plainText(clarified->terminalText());
  const auto* text = dynamic_cast<const Text*>(&node);
  return text ? plainText(text->text()) : "";
}

// ---- Amounts ----

const Currency* currencyOf(const Text& text) {
  const auto* amount = dynamic_cast<const Amount*>(&text);
  return amount ? findCurrency(amount->currency) : nullptr;
}

// "Dolorenz x1" would say no more than "Dolorenz".
bool countsSingleFootballer(const Text& text) {
  const auto* box = text.count() == "1" ? nearest<const ItemBox>(text.parent()) : nullptr;
  return box && &text == &*box->addNumText && !box->positions->text().empty();
}

std::string filledCaption(const std::string& caption, const std::string& text) {
  const size_t index = caption.find('#');
  return index == caption.npos ? "" : caption.substr(0, index) + text + caption.substr(index + 1);
}

// The text "powerLabel" is the label of the text "power".
const Text* labelTextOf(const Text& text) {
  constexpr std::string_view value = "value";
  const std::string number = text.objectName.starts_with(value) ? text.objectName.substr(value.size()) : "",
                    name = text.objectName == value ? "label"
                           : isAllDigits(number)    ? "name" + number
                                                    : text.objectName + "Label";
  const auto label = text.parent() ? text.parent()->find(name) : nullptr;
  return label && label->isVisible() && !textOf(*label).empty() ? dynamic_cast<const Text*>(&*label)
                                                                : nullptr;
}

bool isLabel(const Text& text) {
  return hasVisibleSibling(text, [&](const Node& other) {
    const auto* labelled = dynamic_cast<const Text*>(&other);
    return labelled && labelTextOf(*labelled) == &text;
  });
}

// In a caption, # stands for the text: "for #" becomes "for 100 diamonds".
std::string captionOf(const Text& text, bool isNumber) {
  if (hasDefinedLabel(text) || !dynamic_cast<const PriceTag*>(&text)) return labelOf(text);
  const auto* button = nearest<const VmButton>(text.parent());
  if (!isNumber) return "";
  return button && !isAllDigits(button->objectName) ? "for #" : "price";
}

Cell describeText(const Text& text) {
  constexpr double minOpacity = 0.5;
  std::string words = textOf(text);
  const bool isNumber = looksNumeric(words);
  if (words.empty() || text.color.a < minOpacity || isLabel(text) || countsSingleFootballer(text)) return {};
  Cell cell = cellFromLabel(captionOf(text, isNumber));
  const bool hasLabel = cell.hasWords();
  const std::string caption = std::exchange(cell.text, "");
  const Currency* const currency = isNumber ? currencyOf(text) : nullptr;
  if (!text.count().empty() && (hasLabel || currency)) words = text.count();
  if (currency) {
    if (isAllDigits(words)) words = formatNumWithUnit(words);  // "52,223K", as on pages without a picture
    if (text.count() == "0" && dynamic_cast<const PriceTag*>(&text)) return {};  // nothing is for sale
    cell.amounts = {{std::string(currency->key), words}};
    // "price 500" already means money.
    if (caption != "price" || currency->key != "m") words += std::string(" ") + currency->terminalName;
  }
  if (const std::string note = filledCaption(cell.note, words); !note.empty())
    return cell.text = caption, cell.note = note, cell;
  if (const std::string captionWithText = filledCaption(caption, words); !captionWithText.empty())
    return cell.text = captionWithText, cell;
  cell.text = words;
  if (const Text* label = labelTextOf(text))
    cell.caption = normalizedCaption(textOf(*label));
  else if (isNumber)
    cell.caption = caption;
  return cell;
}

// ---- Pictures ----

bool isGrey(const Node& star) {
  const auto* picture = dynamic_cast<const Image*>(&star);
  return picture && picture->color != Color{};
}

std::string starsText(const Node& row) {
  const auto litCount =
      std::ranges::count_if(row.children(), [](const auto& star) { return !isGrey(*star); });
  return format("%td of %zu stars", litCount, row.children().size());
}

Cell describeImage(const Image& picture) {
  if (!picture.enabled) return {};
  if (const std::string quality = qualityOf(picture); !quality.empty())
    return {.text = quality, .kind = Cell::Kind::Quality};
  if (const std::string cardText = describeCardPart(picture); !cardText.empty())
    return cellFromLabel(cardText);
  const std::string caption = labelOf(picture), content = describePicture(picture);
  if (caption == "#") return {.text = content, .kind = Cell::Kind::Name};
  if (!content.empty()) return {.text = filledCaption(caption, content)};
  const std::string bar = progressBarText(picture);
  return {.text = trim(bar + ' ' + filledCaption(caption, format("%.0f%%", picture.fill * 100))),
          .kind = bar.empty() ? Cell::Kind::Text : Cell::Kind::ProgressBar};
}

Cell describeNode(const Node& node) {
  if (dynamic_cast<const TerminalLabel*>(&node)) return cellFromLabel(node.objectName);
  if (const std::string label = iconLabelOf(node); !label.empty())
    return label == "*" && isGrey(node) ? Cell() : cellFromLabel(label);
  if (const auto* item = dynamic_cast<const ItemBox*>(&node))
    return {.text = item->name->isVisible() ? "" : textOf(*item->name)};
  if (const auto* picture = dynamic_cast<const Image*>(&node)) return describeImage(*picture);
  if (const auto* model = dynamic_cast<const PlayerModel*>(&node))
    return {.text = filledCaption(labelOf(*model), describeShirt(*model))};
  return {.text = node.objectName == "stars" && !node.children().empty() ? starsText(node) : ""};
}

Cell describe(const Node& node) {
  if (const auto* power = dynamic_cast<const PowerCounter*>(&node))
    return {"power", std::to_string(power->power())};
  if (const auto* mark = dynamic_cast<const RankMark*>(&node); mark && !mark->number->text().empty())
    return {"rank", mark->number->terminalText()};
  const auto* text = dynamic_cast<const Text*>(&node);
  return text && !text->text().empty() ? describeText(*text) : describeNode(node);
}

}  // namespace

Cell cellOf(const Node& node) {
  Cell cell = describe(node);
  if (dynamic_cast<const Score*>(&node))
    cell.kind = Cell::Kind::Score;
  else if (dynamic_cast<const QualityText*>(&node))
    cell.kind = Cell::Kind::Quality;
  else if (!cell.isEmpty() && isProperName(node))
    cell.kind = Cell::Kind::Name, cell.crestColors = crestColorSampleBeside(node);
  else if (hasRole(node, speechRole))
    cell.kind = Cell::Kind::Speech;
  return cell;
}

std::string multiParagraphText(const Node& node) {
  constexpr size_t minLength = 80;
  const auto* text = dynamic_cast<const Text*>(&node);
  if (!text || text->text().size() < minLength) return "";
  std::vector<std::string> lines;
  for (const std::string& line : split(withoutMarkup(text->text()), "\n")) lines.push_back(plainText(line));
  std::erase(lines, "");
  return lines.size() > 1 ? join(lines, "\n") : "";
}

}  // namespace club::terminal
