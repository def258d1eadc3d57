#include "terminal/Page.h"

#include <algorithm>
#include <functional>
#include <span>
#include <utility>

#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardFace.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/overlay/OptionButton.h"
#include "match/overlay/Swipes.h"
#include "terminal/Consequences.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Lists.h"
#include "terminal/Marks.h"
#include "terminal/Objects.h"
#include "terminal/Texts.h"
#include "terminal/Touch.h"
#include "tessel/BackButton.h"
#include "tessel/SceneStack.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {
namespace {

constexpr std::string_view exits[] = {backRole, closeRole, cancelRole};

// In a confirmation, the cancel button is recognised by its text.
auto rankOfExit(const Choice& choice) {
  const bool cancels = nearest<GeneralBox>(&*choice.view) && choice.label == trans("cancel");
  return std::ranges::find(exits, cancels ? cancelRole : roleOf(*choice.view)) - std::begin(exits);
}

bool isEmptyLabelledList(const Node& node) {
  const auto* list = dynamic_cast<const ScrollList*>(&node);
  return list && list->hasBeenFilled() && list->count() == 0 && hasLabel(node) && !labelOf(node).empty();
}

// In the label of a dialog or section, # stands for the text of its `title` object.
std::string titleOf(const Node& node) {
  const std::string words = labelOf(node);
  const size_t mark = words.find('#');
  const auto title = mark == words.npos ? nullptr : node.find("title");
  return title ? words.substr(0, mark) + join(textsOf(*title), " ") + words.substr(mark + 1) : words;
}

class Reader {
 public:
  Page page;

  void readScreen(Node& screen) {
    Part own;
    std::vector<Part> inner;
    if (screen.letsTouchesThrough) {
      if (std::string text = joinedTexts(screen); !text.empty())
        page.notices.push_back({screen.held<Node>(), std::move(text)});
    } else if (!screen.canvas) {
      readObject(screen, screen.name, own, inner);
    } else {
      Keys keys(screen.name);
      for (const auto& child : screen.children())
        if (child->isVisible())
          hasRole(*child, speakerRole) ? readPart(*child, keys(*child), own, inner)
                                       : readObject(*child, keys(*child), own, inner);
      if (View* beside = touchableView(screen); beside && page.exits.empty())
        page.exits.push_back({beside->held<View>(), "close", screen.name});
    }
    addPart(std::move(own), page.body);
    std::ranges::move(inner, std::back_inserter(page.body));
  }

  void selectExit() {
    std::ranges::stable_sort(page.exits, {}, rankOfExit);
    Part others;
    std::erase_if(page.exits, [&](const Choice& way) {
      if (&way == &page.exits.front() || dynamic_cast<const BackButton*>(&*way.view)) return false;
      others.loose.push_back({way.key, {}, {way}});
      return true;
    });
    if (!others.loose.empty()) page.bars.insert(page.bars.begin(), std::move(others));
  }

 private:
  void readObject(Node& node, const std::string& key, Part& part, std::vector<Part>& inner) {
    if (const auto* surface = dynamic_cast<const match::SwipeArea*>(&node)) {
      if (isReachable(node)) addSwipes(*surface, static_cast<View&>(node), key, part);
      return;
    }
    View* view = touchableView(node);
    if (const auto* button = dynamic_cast<const VmButton*>(&node); button && !view && !containsButtons(node))
      return addText({key, disabledButtonTexts(*button), {}}, part);
    if (view && !containsButtons(node)) return addChoice({view->held<View>(), buttonLabel(*view), key}, part);
    if (view)
      page.bars.push_back(
          {.heading = "", .loose = {{key, {}, {{view->held<View>(), labelOf(*view), key}}}}, .rows = {}});
    const std::string paragraphs = longTextOf(node);
    Entry text{key, paragraphs.empty() ? textsOf(node) : std::vector{paragraphs}, {}};
    text.isMainActionDetail = hasRole(node, mainActionDetailRole);
    addText(std::move(text), part);
    Keys keys(key);
    for (const auto& child : childrenInScreenOrder(node))
      if (child->isVisible() && !isOmittedFromPage(*child)) read(*child, keys(*child), part, inner);
    if (std::ranges::any_of(node.children(), [](const auto& child) { return isDraggableMarker(*child); }))
      joinMarkers(node, key, part);
  }

  // Lets the player drop markers on the rows.
  static void joinMarkers(const Node& node, const std::string& key, Part& part) {
    Keys keys(key);
    for (const auto& child : node.children()) {
      const auto row = std::ranges::find(part.rows, keys(*child), &Entry::key);
      if (row == part.rows.end()) continue;
      if (const auto place = std::dynamic_pointer_cast<View>(child); place)
        row->choices.push_back({place, "", row->key});
      for (Entry& entry : part.loose)
        for (Choice& choice : entry.choices)
          if (isDraggableMarker(*choice.view) && choice.view->position.y == child->position.y)
            choice.label += ": " + row->columns.front();
    }
  }

  void read(Node& node, const std::string& key, Part& part, std::vector<Part>& inner) {
    if (dynamic_cast<const match::OptionButton*>(&node) && !touchableView(node)) return;
    if (isRow(node))
      addRow(entryOf(node, key), part, inner);
    else if (isEmptyLabelledList(node))
      inner.push_back({.heading = labelOf(node), .loose = {{key, {"none"}, {}}}, .rows = {}});
    else if (isShownAsButton(node))
      addEntry(entryOf(node, key), part.loose);
    else if (node.children().empty() || touchableView(node) || isMatchDisplay(node))
      readObject(node, key, part, inner);
    else
      readPart(node, key, part, inner);
  }

  void readPart(Node& node, const std::string& key, Part& around, std::vector<Part>& parts) {
    const bool isCard = dynamic_cast<const PlayersCardItem*>(&node);
    Part own{.heading = isCard ? "" : titleOf(node), .loose = {}, .rows = {}};
    own.isMainActionSubject = hasRole(node, subjectRole);
    own.isSpeech = hasRole(node, speakerRole);
    std::vector<Part> inner;
    auto* list = dynamic_cast<ScrollList*>(&node);
    if (list) addTurning(*list, key, own);
    readObject(node, key, own, inner);
    own.isLongList = list && isExpanded(*list);
    for (Part& part : inner) part.isLongList |= own.isLongList;
    joinFigures(own);
    if (saysItsHeading(own)) own.heading.clear();
    const size_t things = own.loose.size() + own.rows.size();
    joinCount(own);
    const bool isList =
        hasLabel(node) && !own.rows.empty() && !looksNumeric(join(own.rows.front().columns, " "));
    const bool isOwnPart =
        things > 0 &&
        (own.isMainActionSubject ||
         (!own.heading.empty() && (isList || hasRole(node, speakerRole) || things + inner.size() > 1)));
    if (own.isMainActionSubject && things == 0 && !inner.empty()) {
      for (Part& part : inner) ++part.depth;
      --inner.front().depth;
      inner.front().isMainActionSubject = true;
    }
    if (things > 0 && dynamic_cast<const ButtonGroup*>(&node) && !hasRole(node, innerTabsRole)) {
      addPart(std::move(own), page.tabs);
    } else if (isOwnPart) {
      for (Part& part : inner) ++part.depth;
      addPart(std::move(own), hasRole(node, barRole) ? page.bars : parts);
    } else {
      if (things == 1) addCaption(own);
      std::erase_if(own.rows, [&](const Entry& row) { return isSaid(row, around); });
      std::ranges::move(own.loose, std::back_inserter(around.loose));
      std::ranges::move(own.rows, std::back_inserter(around.rows));
      if (inner.size() == 1 && !own.heading.empty()) inner.front().heading = own.heading;
    }
    std::ranges::move(inner, std::back_inserter(parts));
  }

  // ---- Adding to parts ----

  static void addPart(Part part, std::vector<Part>& parts) {
    joinFigures(part);
    if (!part.loose.empty() || !part.rows.empty()) parts.push_back(std::move(part));
  }

  // A row that contains a list becomes the heading of that list.
  static void addRow(Entry row, Part& part, std::vector<Part>& inner) {
    if (row.rows.empty()) return addEntry(std::move(row), part.rows);
    Part list{.heading = join(row.columns, "  "), .loose = {}, .rows = std::exchange(row.rows, {})};
    row.columns.clear();
    addEntry(std::move(row), list.loose);
    inner.push_back(std::move(list));
  }

  static void addEntry(Entry entry, std::vector<Entry>& entries) {
    if (!entry.columns.empty() || !entry.choices.empty()) entries.push_back(std::move(entry));
  }

  static void addText(Entry text, Part& part) {
    if (text.columns.empty()) return;
    const std::string& words = text.columns.front();
    Entry* last = part.loose.empty() || !part.loose.back().choices.empty() ? nullptr : &part.loose.back();
    const bool isGain = last && last->columns.size() == 2 && words.starts_with('+');  // "shoot 524 +12"
    if (isGain)
      last->columns.back() += ' ' + words;
    else if (!last || !appendContinuation(last->columns, words))
      part.loose.push_back(std::move(text));
  }

  static bool saysItsHeading(const Part& part) {
    const auto& texts = part.loose.empty() ? part.rows : part.loose;
    return !texts.empty() && !part.heading.empty() &&
           toLowerCase(join(texts.front().columns, " ")).starts_with(part.heading);
  }

  static void joinCount(Part& part) {
    if (part.loose.size() != 1 || part.rows.size() != 1) return;
    Entry &count = part.loose.front(), &thing = part.rows.front();
    if (!count.choices.empty() || !thing.choices.empty() || !looksNumeric(join(count.columns, " "))) return;
    count.columns.insert(count.columns.begin(), thing.columns.begin(), thing.columns.end());
    part.rows.clear();
  }

  static bool isSaid(const Entry& row, const Part& around) {
    return row.choices.empty() && row.columns.size() == 1 &&
           std::ranges::any_of(around.loose, [&](const Entry& text) {
             return !text.columns.empty() && text.columns.front().starts_with(row.columns.front());
           });
  }

  static void addCaption(Part& part) {
    Entry& only = (part.loose.empty() ? part.rows : part.loose).front();
    if (!part.heading.empty() && looksNumeric(join(only.columns, " ")))
      only.columns.insert(only.columns.begin(), part.heading);
  }

  void addChoice(Choice choice, Part& part) {
    if (choice.label.empty()) choice.label = labelOf(*choice.view);
    choice.figure = numberOnButton(*choice.view);
    if (rankOfExit(choice) < std::ssize(exits)) return page.exits.push_back(std::move(choice));
    if (hasRole(*choice.view, continueRole) && isSaidAbove(choice.label)) return;
    const std::string key = choice.key;
    part.loose.push_back({key, {}, {std::move(choice)}});
  }

  bool isSaidAbove(const std::string& label) {
    return std::ranges::any_of(entriesOf(page), [&](const Entry* entry) {
      return std::ranges::count(entry->choices, label, &Choice::label) > 0;
    });
  }

  static void addSwipes(const match::SwipeArea& surface, View& view, const std::string& key, Part& part) {
    for (const match::Swipe& swipe : surface.swipes()) {
      const std::string ofSwipe = key + '/' + swipe.name;
      const std::string seen = swipe.obstacle.empty() ? "" : " (" + swipe.obstacle + ')';
      part.loose.push_back({ofSwipe, {}, {{view.held<View>(), swipe.name + seen, ofSwipe}}});
    }
  }

  static void addTurning(ScrollList& list, const std::string& key, Part& part) {
    const size_t first = list.getStartVisibleItemIndex() + 1, last = list.getEndVisibleItemIndex() + 1;
    if (!list.scrolls || list.count() <= last - first + 1) return;
    const std::string label = format("next page (%zu of %zu)", last, list.count());
    part.loose.push_back({key, {}, {{list.held<View>(), label, key}}});
  }

  // The text "money 500" and the button "money" become one button.
  static void joinFigures(Part& part) {
    for (Entry& figure : part.loose) {
      if (figure.columns.size() != 2 || !figure.choices.empty()) continue;
      const auto button = std::ranges::find_if(part.loose, [&](const Entry& entry) {
        return entry.choices.size() == 1 && entry.choices.front().label == figure.columns.front();
      });
      if (button == part.loose.end()) continue;
      button->choices.front().figure = figure.columns.back();
      button->choices.front().label += ' ' + figure.columns.back();
      figure.columns.clear();
    }
    std::erase_if(part.loose,
                  [](const Entry& entry) { return entry.columns.empty() && entry.choices.empty(); });
  }
};

bool covers(const std::shared_ptr<Node>& layer) {
  return layer->canvas && layer->canvas->blocksTouchesBelow && !layer->letsTouchesThrough;
}

std::string titleOf(const std::string& path, const std::shared_ptr<Node>& view) {
  if (view && hasLabel(*view)) return titleOf(*view);
  Node module;
  module.name = path.substr(path.rfind('/') + 1);
  return labelOf(module);
}

std::string titleOf(const std::shared_ptr<Node>& dialog, std::span<const DialogInfo> known) {
  const auto info = std::ranges::find(known, dialog, &DialogInfo::frame);
  for (const auto& content : dialog->children()) {
    if (!content->isVisible()) continue;
    const std::string title = info == known.end() ? titleOf(*content) : titleOf(info->path, content);
    if (!title.empty()) return title;
  }
  return "";
}

std::string titleOf(const std::vector<std::shared_ptr<Node>>& inSight) {
  const SceneInfo* screen = scenes().curSceneInfo();
  const std::span<const DialogInfo> known = screen ? std::span(screen->dialogs) : std::span<DialogInfo>();
  for (const auto& layer : inSight) {
    const std::string title = covers(layer) ? titleOf(layer, known) : "";
    if (!title.empty()) return title;
  }
  if (screen) return titleOf(screen->path, screen->view);
  const auto called = std::ranges::find_if(inSight, [](const auto& layer) { return hasLabel(*layer); });
  return called == inSight.end() ? "one moment" : labelOf(**called);
}

}  // namespace

std::string currentScreenPath() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen ? screen->path : "";
}

Page pageOf(const Node& root) {
  std::vector<std::shared_ptr<Node>> inSight = root.children();
  std::erase_if(inSight,
                [](const auto& screen) { return !isReachable(*screen) || !stage().hasStarted(*screen); });
  // The topmost layer comes first, because the player has to answer it first.
  std::ranges::stable_sort(inSight, std::greater(),
                           [](const auto& screen) { return screen->canvas ? screen->canvas->order : 0; });
  Reader reader;
  for (const auto& screen : inSight) reader.readScreen(*screen);
  reader.selectExit();
  reader.page.screenPath = currentScreenPath();
  reader.page.title = titleOf(inSight);
  const auto dialog = std::ranges::find_if(inSight, covers);
  if (dialog != inSight.end()) reader.page.dialog = *dialog;
  for (const auto& screen : inSight) collectDrawings(*screen, reader.page.drawings);
  addMarks(root, reader.page);
  markConsequences(reader.page);
  size_t index = 0;
  const std::string club = PlayerInfoModel().getName();
  for (Entry* entry : entriesOf(reader.page)) {
    if (std::ranges::count(entry->columns, club) > 0) entry->ownClubName = club;
    for (Choice& choice : entry->choices) choice.place = index++;
  }
  for (Choice& way : reader.page.exits) way.place = index++, way.isOnAllSheets = true;
  for (auto* parts : {&reader.page.tabs, &reader.page.bars})
    for (Part& part : *parts)
      for (auto* entries : {&part.loose, &part.rows})
        for (Entry& entry : *entries)
          for (Choice& choice : entry.choices) choice.isOnAllSheets = true;
  return std::move(reader.page);
}

std::vector<Entry*> entriesOf(Page& page) {
  std::vector<Entry*> all;
  for (auto* parts : {&page.tabs, &page.body, &page.bars})
    for (Part& part : *parts)
      for (auto* entries : {&part.loose, &part.rows})
        for (Entry& entry : *entries) all.push_back(&entry);
  return all;
}

bool isEmpty(const Page& page) {
  return page.tabs.empty() && page.body.empty() && page.bars.empty() && page.exits.empty();
}

std::vector<Choice> choicesOf(Page page) {
  std::vector<Choice> all;
  for (const Entry* entry : entriesOf(page))
    for (Choice choice : entry->choices) {
      choice.row = entry->columns;
      all.push_back(std::move(choice));
    }
  std::ranges::move(page.exits, std::back_inserter(all));
  return all;
}

}  // namespace club::terminal
