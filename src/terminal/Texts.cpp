#include "terminal/Texts.h"

#include <algorithm>
#include <cctype>
#include <regex>

#include "core/Tables.h"
#include "game/card/CardFace.h"
#include "game/card/CardPower.h"
#include "game/items/ItemBox.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/team/PitchToken.h"
#include "host/Graphics.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"
#include "terminal/Pictures.h"
#include "terminal/Pitch.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

// ---- Neighbours ----

bool isBeside(const Node& node, auto is) { return node.parent() && hasVisibleChild(*node.parent(), is); }

bool isCard(const Node& node) { return dynamic_cast<const PlayersCardItem*>(&node) != nullptr; }

std::string withBlanks(std::string text) {
  const auto is = [&](size_t at, int (*kind)(int)) {
    return kind(static_cast<unsigned char>(text[at])) != 0;
  };
  for (size_t i = 1; i + 1 < text.size(); ++i)
    if ((text[i] == ':' || text[i] == ',') && is(i - 1, std::isalpha) && is(i + 1, std::isalnum))
      text.insert(i + 1, " ");
  return text;
}

// Writes out abbreviations: "POR Season1 Matchday12" becomes "Portugal, season 1, matchday 12".
std::string withFullNames(std::string text) {
  constexpr std::pair<std::string_view, std::string_view> countries[] = {
      {"POR ", "Portugal"}, {"NED ", "Netherlands"}, {"FRA ", "France"},
      {"ITA ", "Italy"},    {"ENG ", "England"},     {"SPA ", "Spain"}};
  static const std::regex stage(" Season([0-9]+) ([A-Z])([a-z ]+?)([A-Z][a-z]+)?([0-9]*)$");
  const auto country =
      std::ranges::find_if(countries, [&](const auto& each) { return text.find(each.first) != text.npos; });
  if (country == std::end(countries)) return text;
  text.replace(text.find(country->first), country->first.size() - 1, country->second);
  std::smatch parts;
  if (!std::regex_search(text, parts, stage)) return text;
  const std::string round = trim(parts[2].str() + parts[3].str() + parts[4].str() + ' ' + parts[5].str());
  return parts.prefix().str() + ", season " + parts[1].str() + ", " + toLowerCase(round);
}

std::string withOneSpelling(const std::string& text) {
  static const std::regex level("\\b[Ll][Vv][.: ]*(?=[0-9])");
  return text == "Goalkeeper" ? "GK" : withFullNames(std::regex_replace(text, level, "Lv."));
}

std::string withoutDashes(const std::string& text) {
  constexpr std::string_view dashes[] = {"—", "-"};
  for (const std::string_view dash : dashes)
    if (text.size() > 2 * dash.size() && text.starts_with(dash) && text.ends_with(dash) && text != "——")
      return text.substr(dash.size(), text.size() - 2 * dash.size());
  return text;
}

// Returns the object's text. If the object's name ends with "list", joins the lines with commas.
std::string written(const Node& node) {
  const auto* text = dynamic_cast<const Text*>(&node);
  if (!text || !toLowerCase(node.name).ends_with("list"))
    return text ? withOneSpelling(withBlanks(withoutDashes(plain(text->text())))) : "";
  std::vector<std::string> things = split(text->text(), "\n");
  std::erase(things, "");
  return plain(join(things, ", "));
}

// ---- Names ----

bool isSaidByCard(const Text& name) {
  const std::string end = ' ' + written(name);
  const auto saysMore = [&](const Node& text) { return isProperName(text) && written(text).ends_with(end); };
  return isBeside(name, [&](const Node& other) {
    const bool holdsCard = hasVisibleChild(
        other, [&](const Node& card) { return isCard(card) && hasVisibleChild(card, saysMore); });
    return saysMore(other) || holdsCard || (isCard(other) && hasVisibleChild(other, saysMore));
  });
}

std::string nameOf(const ItemBox& good) {
  const std::string name = written(*good.name);
  return isBeside(good, [&](const Node& other) { return written(other) == name; }) ? "" : name;
}

std::string roleOf(const team::PitchToken& token) {
  const auto& [group, number] = token.content().place;
  if (group != team::Group::Starter) return "";
  return withOneSpelling(
      tables()["Letter2NumPos"][tables()["Num2LetterPos"][std::to_string(number)]]["displayPos"].text());
}

// Line-up slots use position codes such as "DC" instead of the usual "CB".
std::string positionIn(const Text& text) {
  const Value position = tables()["Letter2NumPos"][written(text)];
  if (position.isAbsent()) return written(text);
  const std::string words = withOneSpelling(position["displayPos"].text());
  for (const Node* around = text.parent(); around; around = around->parent())
    if (const auto* token = dynamic_cast<const team::PitchToken*>(around))
      return roleOf(*token) == words ? "" : words;
  return written(text);
}

std::string upgradesOf(const Node& stars) {
  const auto number = stars.find("upgradeLevel");
  return number ? '+' + written(*number) : "";
}

// ---- Figures ----

const Node* figureOf(const Image& currency) {
  if (!currency.parent()) return nullptr;
  if (looksNumeric(written(*currency.parent()))) return currency.parent();
  const Node* nearest = nullptr;
  bool isBehind = false;
  for (const auto& node : currency.parent()->children()) {
    if (isBehind && nearest) break;
    if (&*node == &currency) isBehind = true;
    if (node->isVisible() && looksNumeric(written(*node))) nearest = &*node;
  }
  return nearest;
}

std::string currencyOf(const Text& figure) {
  std::string found;
  const auto counts = [&](const Node& node) {
    const auto* picture = dynamic_cast<const Image*>(&node);
    found = picture ? currencyFromIconPath(picture->sprite) : "";
    return !found.empty() && figureOf(*picture) == &figure;
  };
  if (hasVisibleChild(figure, counts) || isBeside(figure, counts)) return found;
  const auto* price = dynamic_cast<const Price*>(&figure);
  const Currency* currency = price ? club::findCurrency(price->currency) : nullptr;
  return currency ? currency->terminalName : "";
}

std::string within(const std::string& caption, const std::string& words) {
  const size_t index = caption.find('#');
  return index == caption.npos ? "" : caption.substr(0, index) + words + caption.substr(index + 1);
}

std::string withoutTimes(const std::string& figure) {
  const std::string number = ltrim(figure.substr(std::min(figure.find_first_not_of("xX"), figure.size())));
  return isAllDigits(number.substr(0, 1)) ? number : figure;
}

// Removes the euro sign, because the amount already has a label, such as "value".
std::string withoutMoneySign(const std::string& words) {
  const std::vector<std::string> parts = split(words, "€");
  return parts.size() == 2 ? parts.front() + ltrim(parts.back()) : words;
}

// The text "powerLabel" is the label of the text "power".
const Text* labelTextOf(const Text& text) {
  constexpr std::string_view value = "value";
  const std::string number = text.name.starts_with(value) ? text.name.substr(value.size()) : "",
                    name = text.name == value    ? "label"
                           : isAllDigits(number) ? "name" + number
                                                 : text.name + "Label";
  const auto label = text.parent() ? text.parent()->find(name) : nullptr;
  return label && label->isVisible() && !written(*label).empty() ? dynamic_cast<const Text*>(&*label)
                                                                 : nullptr;
}

bool isLabel(const Text& text) {
  return isBeside(text, [&](const Node& other) {
    const auto* labelled = dynamic_cast<const Text*>(&other);
    return labelled && labelTextOf(*labelled) == &text;
  });
}

// In a caption, # stands for the text: "for #" becomes "for 100 diamonds".
std::string captionOf(const Text& text, bool counts) {
  if (hasLabel(text) || !dynamic_cast<const Price*>(&text)) return labelOf(text);
  const Node* button = &text;
  while (button && !dynamic_cast<const VmButton*>(button)) button = button->parent();
  if (!counts) return "";
  return button && !isRow(*button) ? "for #" : "price";
}

// Splits texts such as "Free matches left: 4/4" into a caption and a number. Returns {} for other texts.
std::vector<std::string> captionedFigure(const std::string& text) {
  constexpr std::string_view links[] = {"at", "in", "left", "until"};
  const size_t digit = text.find_first_of("0123456789"), end = text.rfind(' ', digit);
  if (digit == text.npos || end == text.npos || text[0] == '(') return {};
  const std::string caption = text.substr(0, end), figure = text.substr(end + 1);
  const bool isLinked = caption.ends_with(':') ||
                        std::ranges::count(links, toLowerCase(caption.substr(caption.rfind(' ') + 1))) > 0;
  return isLinked && looksNumeric(figure) ? std::vector{asCaption(caption), figure}
                                          : std::vector<std::string>();
}

std::vector<std::string> saidBy(const Text& text) {
  constexpr double fading = 0.5;
  std::string words = withoutMoneySign(positionIn(text));
  if (words.empty() || isSaidByCard(text) || text.color.a < fading || isLabel(text)) return {};
  const bool counts = looksNumeric(words);
  const std::string caption = captionOf(text, counts);
  std::string currency = currencyOf(text);
  if (caption == "price" && currency == "money") currency = "";  // "price 500" already means money
  if (counts && !(caption + currency).empty()) words = withoutTimes(words);
  if (counts) words = trim(words + ' ' + currency);
  // A price of 0 means that nothing is for sale
  if (words == "0 diamonds" && dynamic_cast<const Price*>(&text)) return {};
  const std::string whole = within(caption, words);
  if (const auto parts = captionedFigure(whole.empty() ? words : whole); !parts.empty()) return parts;
  if (!whole.empty()) return {whole};
  if (const Text* label = labelTextOf(text)) return {asCaption(written(*label)), words};
  return counts && !caption.empty() ? std::vector{caption, words} : std::vector{words};
}

// ---- Pictures ----

bool isGrey(const Node& star) {
  const auto* picture = dynamic_cast<const Image*>(&star);
  return picture && picture->color != Color{};
}

std::string starsIn(const Node& row) {
  const auto lit = std::ranges::count_if(row.children(), [](const auto& star) { return !isGrey(*star); });
  return format("%td of %zu stars", lit, row.children().size());
}

std::string toldBy(const Image& picture) {
  if (!picture.enabled) return "";
  if (const std::string words = describeCardPart(picture); !words.empty()) return words;
  if (const std::string currency = currencyFromIconPath(picture.sprite); !currency.empty())
    return figureOf(picture) ? "" : currency;
  const std::string caption = labelOf(picture), content = describePicture(picture);
  if (caption == "#") return content;
  if (!content.empty()) return within(caption, content);
  return trim(progressBarText(picture) + ' ' + within(caption, format("%.0f%%", picture.fill * 100)));
}

std::string told(const Node& node) {
  if (dynamic_cast<const TerminalText*>(&node)) return node.name;
  if (const std::string sign = iconLabelOf(node); !sign.empty())
    return sign == "*" && isGrey(node) ? "" : sign;
  if (const auto* token = dynamic_cast<const team::PitchToken*>(&node)) return roleOf(*token);
  if (const auto* good = dynamic_cast<const ItemBox*>(&node))
    return good->name->isVisible() ? "" : nameOf(*good);
  if (const auto* picture = dynamic_cast<const Image*>(&node)) return toldBy(*picture);
  if (const auto* model = dynamic_cast<const PlayerModel*>(&node))
    return within(labelOf(*model), describeKit(*model));
  if (node.parent() && isCard(*node.parent()) && node.name == "starArea") return upgradesOf(node);
  return node.name == "stars" && !node.children().empty() ? starsIn(node) : "";
}

}  // namespace

std::vector<std::string> textsOf(const Node& node) {
  if (const auto* power = dynamic_cast<const CardPower*>(&node))
    return {"power", std::to_string(power->power())};
  if (const auto* option = dynamic_cast<const match::OptionButton*>(node.parent());
      option && &node == &*option->playerName)
    return {directionOf(*option)};
  if (const auto* text = dynamic_cast<const Text*>(&node); text && !text->text().empty())
    return saidBy(*text);
  const std::string words = told(node);
  return words.empty() ? std::vector<std::string>() : std::vector{words};
}

std::string longTextOf(const Node& node) {
  constexpr size_t longText = 80;
  const auto* text = dynamic_cast<const Text*>(&node);
  if (!text || text->text().size() < longText) return "";
  std::vector<std::string> lines;
  for (const std::string& line : split(withoutMarkup(text->text()), "\n")) lines.push_back(plain(line));
  std::erase(lines, "");
  return lines.size() > 1 ? join(lines, "\n") : "";
}

}  // namespace club::terminal
