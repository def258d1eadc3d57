#include "terminal/PageReader.h"

#include <algorithm>
#include <functional>
#include <span>
#include <utility>

#include "game/account/PlayerInfoModel.h"
#include "game/card/CardFace.h"
#include "game/card/PowerCounter.h"
#include "host/Labels.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "libs/Text.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Consequences.h"
#include "terminal/Drawings.h"
#include "terminal/Labels.h"
#include "terminal/Lists.h"
#include "terminal/Marks.h"
#include "terminal/Objects.h"
#include "terminal/PlainText.h"
#include "terminal/Texts.h"
#include "tessel/BackButton.h"
#include "tessel/SceneStack.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ScrollList.h"
#include "tessel/control/SwipeArea.h"
#include "tessel/dialog/Boxes.h"

namespace club::terminal {
namespace {

constexpr std::string_view exitRoles[] = {backRole, closeRole, cancelRole};

auto rankOfExit(const Choice& choice) {
  const auto* box = nearest<GeneralBox>(&*choice.view);
  const bool cancelsBox = box && box->isCancelButton(*choice.view);
  return std::ranges::find(exitRoles, cancelsBox ? cancelRole : roleOf(*choice.view)) - std::begin(exitRoles);
}

bool isEmptyLabelledList(const Node& node) {
  const auto* list = dynamic_cast<const ScrollList*>(&node);
  return list && list->hasReceivedData() && list->count() == 0 && hasDefinedLabel(node) &&
         !labelOf(node).empty();
}

// In the label of a dialog or section, # stands for the text of its `title` object.
std::string titleOf(const Node& node) {
  const std::string label = labelOf(node);
  const size_t placeholder = label.find('#');
  const auto title = placeholder == label.npos ? nullptr : node.find("title");
  return title ? label.substr(0, placeholder) + wordsOf(cellOf(*title)) + label.substr(placeholder + 1)
               : label;
}

class PageReader {
 public:
  Page page;

  void readScreen(Node& screen) {
    hasContinueButton_ = false;
    Section section;
    std::vector<Section> innerSections;
    if (screen.letsTouchesThrough) {
      if (std::string text = wordsOf(joinedTexts(screen)); !text.empty())
        page.notices.push_back({screen.sharedThis<Node>(), std::move(text)});
    } else if (!screen.canvas) {
      readObject(screen, screen.objectName, section, innerSections);
    } else {
      NodeKeyGenerator keyFor(screen.objectName);
      for (const auto& child : screen.children()) {
        if (!child->isVisible()) continue;
        if (hasRole(*child, speechRole))
          readSection(*child, keyFor(*child), section, innerSections);
        else
          readObject(*child, keyFor(*child), section, innerSections);
      }
      if (View* background = asTouchableView(screen); background && page.exits.empty() && !hasContinueButton_)
        page.exits.push_back({background->sharedThis<View>(), {.text = "close"}, screen.objectName});
    }
    addSection(std::move(section), page.body);
    std::ranges::move(innerSections, std::back_inserter(page.body));
  }

  void moveOtherExitsToBar() {
    std::ranges::stable_sort(page.exits, {}, rankOfExit);
    Section otherExits;
    std::erase_if(page.exits, [&](const Choice& exit) {
      if (&exit == &page.exits.front() || dynamic_cast<const BackButton*>(&*exit.view)) return false;
      otherExits.looseEntries.push_back({exit.key, {}, {exit}});
      return true;
    });
    if (!otherExits.looseEntries.empty()) page.bars.insert(page.bars.begin(), std::move(otherExits));
  }

 private:
  bool hasContinueButton_ = false;

  void readObject(Node& node, const std::string& key, Section& section, std::vector<Section>& innerSections) {
    if (const auto* swipeArea = dynamic_cast<const SwipeArea*>(&node)) {
      addSwipes(*swipeArea, static_cast<View&>(node), key, section);
      return;
    }
    View* view = asTouchableView(node);
    if (auto* button = dynamic_cast<VmButton*>(&node); button && !view && !containsButtons(node))
      return addDisabledButton(*button, key, section);
    if (view && !containsButtons(node)) return addChoice(choiceOf(*view, key), section);
    if (view)
      page.bars.push_back(
          {.heading = "",
           .looseEntries = {{key, {}, {{view->sharedThis<View>(), {.text = labelOf(*view)}, key}}}},
           .rows = {}});
    const std::string paragraphs = multiParagraphText(node);
    Entry text{key, {paragraphs.empty() ? cellOf(node) : Cell{.text = paragraphs}}, {}};
    text.belongsToMainAction = hasRole(node, mainActionDetailRole);
    addText(std::move(text), node, section);
    NodeKeyGenerator keyFor(key);
    for (const auto& child : childrenInScreenOrder(node))
      if (child->isVisible() && !isOmittedFromPage(*child))
        read(*child, keyFor(*child), section, innerSections);
  }

  void read(Node& node, const std::string& key, Section& section, std::vector<Section>& innerSections) {
    if (dynamic_cast<const match::OptionButton*>(&node) && !asTouchableView(node)) return;
    // This text disappears by itself, so it would move the page.
    if (dynamic_cast<const PowerChangeValue*>(&node))
      page.notices.push_back(
          {node.sharedThis<Node>(), ucfirst(trim(labelOf(node) + ' ' + wordsOf(joinedTexts(node))))});
    else if (isRow(node))
      addRow(entryOf(node, key), section, innerSections);
    else if (isEmptyLabelledList(node))
      innerSections.push_back(
          {.heading = labelOf(node), .looseEntries = {{key, {{.text = "none"}}, {}}}, .rows = {}});
    else if (wrapsUnlabelledButton(node))
      addEntry(entryOf(node, key), section.looseEntries);
    else if (node.children().empty() || asTouchableView(node) || isMatchDisplay(node))
      readObject(node, key, section, innerSections);
    else
      readSection(node, key, section, innerSections);
  }

  void readSection(Node& node, const std::string& key, Section& outerSection,
                   std::vector<Section>& sections) {
    const bool isCard = dynamic_cast<const PlayersCardItem*>(&node);
    Section section{.heading = isCard ? "" : titleOf(node), .looseEntries = {}, .rows = {}};
    section.isMainActionSubject = hasRole(node, mainActionSubjectRole);
    section.isSpeech = hasRole(node, speechRole);
    std::vector<Section> innerSections;
    const auto* list = dynamic_cast<const ScrollList*>(&node);
    readObject(node, key, section, innerSections);
    section.isLongList = list && isExpanded(*list);
    for (Section& innerSection : innerSections) innerSection.isLongList |= section.isLongList;
    const bool isTabBar = dynamic_cast<const ButtonGroup*>(&node) && !hasRole(node, innerTabsRole);
    if (isTabBar && entryCount(section) > 0) {
      addSection(std::move(section), page.tabs);
    } else if (isOwnSection(node, section, innerSections.size())) {
      for (Section& innerSection : innerSections) ++innerSection.depth;
      addSection(std::move(section), hasRole(node, barRole) ? page.bars : sections);
    } else {
      addToOuterSection(node, std::move(section), innerSections, outerSection);
    }
    std::ranges::move(innerSections, std::back_inserter(sections));
  }

  // ---- Adding to sections ----

  static size_t entryCount(const Section& section) {
    return section.looseEntries.size() + section.rows.size();
  }

  // Returns false for a group whose heading the player doesn't need, such as a single text.
  static bool isOwnSection(const Node& node, const Section& section, size_t innerSectionCount) {
    if (entryCount(section) == 0) return false;
    if (section.isMainActionSubject || hasRole(node, barRole)) return true;
    const bool isLabelledList =
        hasDefinedLabel(node) && !section.rows.empty() && !looksNumeric(wordsOf(section.rows.front().cells));
    return !section.heading.empty() &&
           (isLabelledList || section.isSpeech || entryCount(section) + innerSectionCount > 1);
  }

  static void addToOuterSection(const Node& node, Section section, std::vector<Section>& innerSections,
                                Section& outerSection) {
    if (hasDefinedLabel(node) && entryCount(section) == 1) addCaption(section);
    std::ranges::move(section.looseEntries, std::back_inserter(outerSection.looseEntries));
    std::ranges::move(section.rows, std::back_inserter(outerSection.rows));
    if (innerSections.empty()) return;
    if (innerSections.size() == 1 && !section.heading.empty())
      innerSections.front().heading = section.heading;
    if (!section.isMainActionSubject) return;
    innerSections.front().isMainActionSubject = true;
    for (size_t index = 1; index < innerSections.size(); ++index) ++innerSections[index].depth;
  }

  static void addSection(Section section, std::vector<Section>& sections) {
    if (!section.looseEntries.empty() || !section.rows.empty()) sections.push_back(std::move(section));
  }

  // A row that contains a list becomes the heading of that list.
  static void addRow(Entry row, Section& section, std::vector<Section>& innerSections) {
    if (row.rows.empty()) return addEntry(std::move(row), section.rows);
    Section list{
        .heading = wordsOf(row.cells, "  "), .looseEntries = {}, .rows = std::exchange(row.rows, {})};
    row.cells.clear();
    addEntry(std::move(row), list.looseEntries);
    innerSections.push_back(std::move(list));
  }

  static void addCaption(Section& section) {
    Entry& onlyEntry = (section.looseEntries.empty() ? section.rows : section.looseEntries).front();
    if (onlyEntry.cells.empty() || onlyEntry.isDisabledButton || isSentence(wordsOf(onlyEntry.cells))) return;
    Cell& text = onlyEntry.cells.front();
    if (text.hasName() && text.caption.empty() && text.states.empty()) text.caption = section.heading;
  }

  static void addEntry(Entry entry, std::vector<Entry>& entries) {
    if (!entry.cells.empty() || !entry.choices.empty()) entries.push_back(std::move(entry));
  }

  static void addText(Entry text, const Node& node, Section& section) {
    if (text.cells.front().isEmpty()) return;
    std::vector<Entry>& entries = section.looseEntries;
    const bool canContinue = !entries.empty() && entries.back().choices.empty();
    if (!canContinue || !appendSuffix(node, text.cells.front(), entries.back().cells))
      entries.push_back(std::move(text));
  }

  void addChoice(Choice choice, Section& section) {
    if (rankOfExit(choice) < std::ssize(exitRoles)) return page.exits.push_back(std::move(choice));
    const bool onlyContinues = isContinueButton(*choice.view);
    hasContinueButton_ |= onlyContinues;
    // A result isn't a question, so there is nothing to confirm.
    if (onlyContinues && labelOf(*choice.view) == "confirm") choice.label.text = "continue";
    if (hasRole(*choice.view, continueRole) && pageContinues()) return;
    Entry entry{choice.key, {}, {choice}};
    entry.fixedKey = fixedKeyOf(*choice.view);
    section.looseEntries.push_back(std::move(entry));
  }

  // A button that can be used again later keeps its place, so that the mouse never hits another one instead.
  static void addDisabledButton(VmButton& button, const std::string& key, Section& section) {
    Entry entry{key, {textOnDisabledButton(button)}, {}};
    entry.isDisabledButton = entry.cells.front().isEmpty() && button.hasAction() &&
                             !button.accepts(View::Click) && !labelOf(button).empty() &&
                             std::ranges::count(exitRoles, roleOf(button)) == 0;
    if (!entry.isDisabledButton) return addText(std::move(entry), button, section);
    entry.cells = {choiceOf(button, key).label};
    entry.cells.front().states.insert(State::Locked);
    entry.belongsToMainAction = hasRole(button, mainActionRole);
    entry.fixedKey = fixedKeyOf(button);
    section.looseEntries.push_back(std::move(entry));
  }

  bool pageContinues() {
    return std::ranges::any_of(entriesOf(page), [](const Entry* entry) {
      return std::ranges::any_of(entry->choices,
                                 [](const Choice& choice) { return hasRole(*choice.view, continueRole); });
    });
  }

  static void addSwipes(const SwipeArea& area, View& view, const std::string& key, Section& section) {
    for (const Swipe& swipe : area.swipes()) {
      const std::string swipeKey = key + '/' + swipe.name;
      const std::string note = swipe.hint.empty() ? "" : '(' + swipe.hint + ')';
      section.looseEntries.push_back(
          {swipeKey, {}, {{view.sharedThis<View>(), {.text = swipe.name, .note = note}, swipeKey}}});
    }
  }
};

using Layers = std::vector<std::shared_ptr<Node>>;

bool blocksLayersBelow(const std::shared_ptr<Node>& layer) {
  return layer->canvas && layer->canvas->blocksTouchesBelow && !layer->letsTouchesThrough;
}

std::string titleOf(const std::string& path, const std::shared_ptr<Node>& view) {
  if (view && hasDefinedLabel(*view)) return titleOf(*view);
  Node module;
  module.objectName = path.substr(path.rfind('/') + 1);
  return labelOf(module);
}

std::string titleOf(const std::shared_ptr<Node>& dialog, std::span<const DialogInfo> knownDialogs) {
  const auto info = std::ranges::find(knownDialogs, dialog, &DialogInfo::frame);
  for (const auto& content : dialog->children()) {
    if (!content->isVisible()) continue;
    const std::string title = info == knownDialogs.end() ? titleOf(*content) : titleOf(info->path, content);
    if (!title.empty()) return title;
  }
  return "";
}

std::string titleOf(const Layers& layers) {
  const SceneInfo* screen = scenes().curSceneInfo();
  const std::span<const DialogInfo> knownDialogs =
      screen ? std::span(screen->dialogs) : std::span<DialogInfo>();
  for (const auto& layer : layers) {
    const std::string title = blocksLayersBelow(layer) ? titleOf(layer, knownDialogs) : "";
    if (!title.empty()) return title;
  }
  if (screen) return titleOf(screen->path, screen->view);
  const auto labelledLayer =
      std::ranges::find_if(layers, [](const auto& layer) { return hasDefinedLabel(*layer); });
  return labelledLayer == layers.end() ? "one moment" : labelOf(**labelledLayer);
}

// The top layer comes first.
Layers layersIn(const Node& root) {
  Layers layers = root.children();
  std::erase_if(layers, [](const auto& layer) { return !layer->isVisible() || !stage().hasStarted(*layer); });
  std::ranges::stable_sort(layers, std::greater(),
                           [](const auto& layer) { return layer->canvas ? layer->canvas->order : 0; });
  return layers;
}

Page readPage(const Node& root, const Layers& layers) {
  PageReader reader;
  for (const auto& layer : layers) reader.readScreen(*layer);
  reader.moveOtherExitsToBar();
  reader.page.screenPath = currentScreenPath();
  reader.page.title = titleOf(layers);
  const auto dialog = std::ranges::find_if(layers, blocksLayersBelow);
  if (dialog != layers.end()) reader.page.dialog = *dialog;
  for (const auto& layer : layers) collectDrawings(*layer, reader.page.drawings);
  addMarks(root, reader.page);
  classifyChoices(reader.page);
  size_t index = 0;
  const std::string clubName = PlayerInfoModel().getName();
  for (Entry* entry : entriesOf(reader.page)) {
    for (Cell& cell : entry->cells) cell.isPlayersClub = wordsOf(cell) == clubName;
    for (Choice& choice : entry->choices) choice.index = index++;
  }
  for (Choice& exit : reader.page.exits) exit.index = index++, exit.isOnAllSheets = exit.isExit = true;
  for (Entry* entry : entriesOnAllSheets(reader.page))
    for (Choice& choice : entry->choices) choice.isOnAllSheets = true;
  return std::move(reader.page);
}

}  // namespace

std::string currentScreenPath() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen ? screen->path : "";
}

Page pageOf(const Node& root) {
  Layers layers = layersIn(root);
  std::erase_if(layers, [](const auto& layer) { return !isReachable(*layer); });
  return readPage(root, layers);
}

Page pageBelowDialogs(const Node& root) {
  const Layers layers = layersIn(root);
  const auto lowestDialog = std::ranges::find_if(layers.rbegin(), layers.rend(), blocksLayersBelow);
  return readPage(root, {lowestDialog.base(), layers.end()});
}

}  // namespace club::terminal
