#include "terminal/Page.h"

#include <algorithm>
#include <cctype>
#include <string_view>

#include "host/Controls.h"
#include "host/Graphics.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "tessel/SceneStack.h"
#include "tessel/dialog/DialogFrame.h"

namespace club::terminal {
namespace {

constexpr const char* gap = "  ";

// ---- Words ----

std::string withoutMarkup(const std::string& text) {
  std::string plain;
  bool isMarkup = false;
  for (const char c : text) {
    isMarkup |= c == '<';
    if (!isMarkup) plain += c == '\n' ? ' ' : c;
    isMarkup &= c != '>';
  }
  return trim(plain);
}

bool isNumber(std::string_view name) {
  return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isdigit(c); });
}

// What kind of an object it is, nobody needs to know.
std::string spoken(std::string_view name) {
  constexpr std::string_view kinds[] = {"btn", "button", "view", "box", "obj", "item"};
  std::vector<std::string> words;
  for (const char c : name) {
    if (words.empty() || std::isupper(static_cast<unsigned char>(c))) words.emplace_back();
    words.back() += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  }
  std::erase_if(words, [&](const std::string& word) { return std::ranges::count(kinds, word) > 0; });
  return join(words, " ");
}

bool saysLittle(const std::string& name) {
  constexpr std::string_view words[] = {"", "click", "enter", "icon", "touch", "mask", "touch mask"};
  return isNumber(name) || std::ranges::count(words, name) > 0;
}

}  // namespace

// An object without a text goes by its name. Where that says little, the one around it tells what it's for.
std::string nameOf(const Node& node) {
  if (dynamic_cast<const DialogFrame*>(&node)) return "leave by a touch beside it";
  const std::string own = spoken(node.name);
  return node.parent() && saysLittle(own) ? trim(nameOf(*node.parent()) + ' ' + own) : own;
}

namespace {

// ---- What is there ----

std::string stateOf(const View& view) {
  if (const auto* field = dynamic_cast<const InputField*>(&view)) return ": \"" + field->shownText() + '"';
  if (const auto* slider = dynamic_cast<const Slider*>(&view)) return ": " + Value(slider->value()).text();
  if (const auto* toggle = dynamic_cast<const Toggle*>(&view)) return toggle->on() ? ": on" : ": off";
  return "";
}

bool canTouch(View& view) {
  const auto* dialog = dynamic_cast<DialogFrame*>(&view);
  if (dialog && !dialog->touchClose) return false;
  const View::Handles wanted = dynamic_cast<Slider*>(&view) ? View::Drag : View::Click;
  return (view.handles & wanted) && view.takes(wanted) && canReach(view);
}

bool holdsOthers(const Node& node) {
  return std::ranges::any_of(node.children(), [](const auto& child) {
    auto* view = dynamic_cast<View*>(child.get());
    return child->live() && ((view && canTouch(*view)) || holdsOthers(*child));
  });
}

class Reader {
 public:
  Page page;

  void read(Node& node) {
    if (!node.live()) return;
    if (const auto* text = dynamic_cast<const Text*>(&node)) add(withoutMarkup(text->text()));
    auto* view = dynamic_cast<View*>(&node);
    if (view && canTouch(*view)) return endLine(), readChoice(*view);
    isNumber(node.name) ? readRow(node) : readAll(node);
  }

 private:
  std::string line_;

  void readAll(Node& node) {
    endLine();
    for (const auto& child : node.children()) read(*child);
    endLine();
  }

  // Of a list: what it says belongs together, and to its button if there is just one.
  void readRow(Node& row) {
    const size_t line = page.lines.size(), choice = page.choices.size();
    readAll(row);
    const std::string words = takeLines(line);
    if (words.empty()) return;
    if (page.choices.size() != choice + 1) return page.lines.push_back(words);
    auto& [button, label] = page.choices.back();
    label = words + (label == nameOf(*button) && saysLittle(spoken(button->name)) ? "" : gap + label);
  }

  void add(const std::string& words) {
    if (words.empty()) return;
    line_ += (line_.empty() ? "" : gap) + words;
  }
  void endLine() {
    if (!line_.empty()) page.lines.push_back(std::exchange(line_, ""));
  }

  // Its texts are its label, unless it's a surface on which others lie.
  void readChoice(View& view) {
    page.choices.push_back({view.held<View>(), nameOf(view) + stateOf(view)});
    if (view.canvas || holdsOthers(view)) return readAll(view);
    const size_t line = page.lines.size();
    readAll(view);
    if (const std::string words = takeLines(line); !words.empty())
      page.choices.back().label = words + stateOf(view);
  }

  std::string takeLines(size_t from) {
    const auto first = page.lines.begin() + static_cast<std::ptrdiff_t>(from);
    const std::string words = join({first, page.lines.end()}, gap);
    page.lines.erase(first, page.lines.end());
    return words;
  }
};

}  // namespace

std::string screenName() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen ? screen->path : "";
}

Page pageOf(const Node& root) {
  std::vector<std::shared_ptr<Node>> screens = root.children();
  std::ranges::stable_sort(screens, {},
                           [](const auto& screen) { return screen->canvas ? screen->canvas->order : 0; });
  Reader reader;
  for (const auto& screen : screens)
    if (canReach(*screen)) reader.read(*screen);
  return std::move(reader.page);
}

std::string printed(const Page& page) {
  std::string text;
  for (const std::string& line : page.lines) text += gap + line + '\n';
  if (!page.lines.empty()) text += '\n';
  for (size_t i = 0; i < page.choices.size(); ++i)
    text += format("%4zu  %s\n", i + 1, page.choices[i].label.c_str());
  return text;
}

}  // namespace club::terminal
