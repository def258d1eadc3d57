#include "terminal/Objects.h"

#include <algorithm>
#include <functional>

#include "core/Tables.h"
#include "game/card/CardFace.h"
#include "game/card/CardPower.h"
#include "game/goods/GoodBox.h"
#include "game/team/PitchToken.h"
#include "host/Controls.h"
#include "host/Graphics.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "match/overlay/MatchDisplay.h"
#include "terminal/MatchView.h"
#include "terminal/Pictures.h"
#include "terminal/Words.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/DialogFrame.h"

namespace club::terminal {
namespace {

auto countChildren(const Node& node, auto is) {
  return std::ranges::count_if(node.children(),
                               [&](const auto& child) { return child->live() && is(*child); });
}

bool hasText(const Node& node) { return !textsOf(node).empty() || countChildren(node, hasText) > 0; }

template <class T>
bool is(const Node& node) {
  return dynamic_cast<const T*>(&node) != nullptr;
}

const Text* textIn(const Node& node) { return node.live() ? dynamic_cast<const Text*>(&node) : nullptr; }

// The short name of a card says nothing beside the full one.
bool isSaidByAnother(const Text& name) {
  const std::string end = ' ' + plain(name.text());
  const std::function<bool(const Node&)> saysMore = [&](const Node& other) {
    const bool isCard = dynamic_cast<const PlayersCardItem*>(&other);
    if (isCard || countChildren(other, is<PlayersCardItem>) > 0) return countChildren(other, saysMore) > 0;
    const Text* text = textIn(other);
    return text && isItsName(other) && plain(text->text()).ends_with(end);
  };
  return end.size() > 1 && name.parent() && countChildren(*name.parent(), saysMore) > 0;
}

// The picture of a currency tells what the nearest figure counts.
const Text* figureBeside(const Image& currency) {
  if (!currency.parent()) return nullptr;
  const Text* nearest = textIn(*currency.parent());
  if (nearest && isFigure(plain(nearest->text()))) return nearest;
  nearest = nullptr;
  bool isBehind = false;
  for (const auto& node : currency.parent()->children()) {
    if (isBehind && nearest) break;
    if (&*node == &currency) isBehind = true;
    if (const Text* text = textIn(*node); text && isFigure(plain(text->text()))) nearest = text;
  }
  return nearest;
}

std::string countedIn(const Text& figure) {
  std::vector<std::shared_ptr<Node>> around = figure.children();
  if (figure.parent()) std::ranges::copy(figure.parent()->children(), std::back_inserter(around));
  for (const auto& node : around)
    if (const auto* picture = dynamic_cast<const Image*>(&*node);
        picture && picture->live() && figureBeside(*picture) == &figure)
      if (const std::string currency = currencyIn(*picture); !currency.empty()) return ' ' + currency;
  return "";
}

// Where a line-up has him, which may not be where he plays best
std::string roleOf(const team::PitchToken& token) {
  const auto& [group, number] = token.content().place;
  if (group != team::Group::Starter) return "";
  return tables()["Letter2NumPos"][tables()["Num2LetterPos"][std::to_string(number)]]["displayPos"].text();
}

// "state1" is the first of several, and "pass1" too
bool isOneOfSeveral(const Node& node) {
  return std::isdigit(static_cast<unsigned char>(node.name.back())) && !node.children().empty() &&
         !wordsOf(node).empty();
}

// It takes no touch, but stays among the others.
bool isChosenTab(const View& view) {
  const auto* tabs = dynamic_cast<const ButtonGroup*>(view.parent());
  return tabs && tabs->button(tabs->currentMenuTag()).get() == &view;
}

// A player knows its picture. Unless it's written beside it, it has to be told.
std::vector<std::string> namesOf(const GoodBox& good) {
  const std::string name = plain(good.name->text());
  const bool isWritten = good.parent() && countChildren(*good.parent(), [&](const Node& other) {
                                            const Text* text = textIn(other);
                                            return text && plain(text->text()) == name;
                                          }) > 0;
  return name.empty() || isWritten ? std::vector<std::string>() : std::vector{name};
}

// Those that aren't reached yet are grey.
std::string starsIn(const Node& row) {
  const auto lit = countChildren(row, [](const Node& star) {
    const auto* picture = dynamic_cast<const Image*>(&star);
    return picture && picture->color == Color{};
  });
  return format("%td of %td stars", lit, countChildren(row, is<Image>));
}

// In the place of the #, or "" where there is none
std::string within(const std::string& caption, const std::string& words) {
  const size_t place = caption.find('#');
  return place == caption.npos ? "" : caption.substr(0, place) + words + caption.substr(place + 1);
}

std::vector<std::string> saidBy(const Text& text) {
  std::string words = plain(text.text());
  if (words.empty() || isSaidByAnother(text)) return {};
  const bool counts = isFigure(words);
  if (counts) words += countedIn(text);
  const std::string caption = wordsOf(text);
  if (const std::string whole = within(caption, words); !whole.empty()) return {whole};
  return counts && !caption.empty() ? std::vector{caption, words} : std::vector{words};
}

}  // namespace

View* touchable(Node& node) {
  auto* view = dynamic_cast<View*>(&node);
  if (!view) return nullptr;
  if (const auto* dialog = dynamic_cast<DialogFrame*>(view); dialog && !dialog->touchClose) return nullptr;
  const auto takes = [&](View::Handles what) { return (view->handles & what) && view->takes(what); };
  const bool reacts = isChosenTab(*view) || takes(View::Click) || takes(View::Down) ||
                      (dynamic_cast<Slider*>(view) && takes(View::Drag));
  return reacts && canReach(*view) ? view : nullptr;
}

bool isDisplay(const Node& node) { return dynamic_cast<const match::MatchDisplay*>(&node) != nullptr; }

bool isSurface(const Node& view) {
  return isDisplay(view) ||
         countChildren(view, [](Node& child) { return touchable(child) || isSurface(child); }) > 0;
}

// Numbered objects within one that says nothing itself are rows of their own.
bool isRow(const Node& node) {
  if (node.name.empty()) return false;
  if (!isNumber(node.name)) return isOneOfSeveral(node);
  const auto rows = countChildren(node, [](const Node& child) { return isNumber(child.name); });
  return rows < 2 || countChildren(node, [](const Node& child) { return !textsOf(child).empty(); }) > 0;
}

bool isMarker(const Node& node) {
  const auto* view = dynamic_cast<const View*>(&node);
  constexpr int dragged = View::Down | View::Drag;
  return view && !isRow(node) && (view->handles & (dragged | View::Click)) == dragged &&
         view->takes(View::Drag);
}

bool isOneThing(const Node& node) {
  const auto buttons = countChildren(node, [](Node& child) { return touchable(child) != nullptr; });
  return buttons == 1 && countChildren(node, [](Node& child) {
                           return touchable(child) && wordsOf(child).empty() && !hasText(child);
                         }) == 1;
}

std::vector<std::shared_ptr<Node>> asTheyLie(const Node& node) {
  std::vector<std::shared_ptr<Node>> children = node.children();
  if (dynamic_cast<const ScrollList*>(&node))
    std::ranges::stable_sort(children, {},
                             [](const auto& row) { return std::pair(-row->position.y, row->position.x); });
  return children;
}

std::vector<std::string> textsOf(const Node& node) {
  if (const auto* power = dynamic_cast<const CardPower*>(&node))
    return {"power", std::to_string(power->power())};
  if (const auto* token = dynamic_cast<const team::PitchToken*>(&node))
    if (const std::string role = roleOf(*token); !role.empty()) return {role};
  if (const auto* option = dynamic_cast<const match::OptionButton*>(node.parent());
      option && &node == &*option->playerName)
    return {whereTo(*option)};
  if (const auto* good = dynamic_cast<const GoodBox*>(&node); good && !good->name->live())
    return namesOf(*good);
  if (node.name == "stars" && !node.children().empty()) return {starsIn(node)};
  if (const auto* text = dynamic_cast<const Text*>(&node)) return saidBy(*text);
  const auto* picture = dynamic_cast<const Image*>(&node);
  std::string words = signOf(node);
  if (picture && words.empty()) words = cardWordsIn(*picture);
  if (picture && words.empty() && !figureBeside(*picture)) words = currencyIn(*picture);
  if (picture && words.empty()) words = within(wordsOf(node), format("%.0f%%", picture->fill * 100));
  return words.empty() ? std::vector<std::string>() : std::vector{words};
}

std::string stateOf(const View& control) {
  if (isChosenTab(control)) return " (chosen)";
  if (const auto* field = dynamic_cast<const InputField*>(&control))
    return ": \"" + plain(playersWords(field->shownText())) + '"';
  if (const auto* toggle = dynamic_cast<const Toggle*>(&control)) return toggle->on() ? ": on" : ": off";
  const auto* slider = dynamic_cast<const Slider*>(&control);
  if (!slider) return "";
  const auto [from, to, step] = slider->range();
  return ": " + Value(slider->value()).text() + " (" + Value(from).text() + " to " + Value(to).text() + ')';
}

}  // namespace club::terminal
