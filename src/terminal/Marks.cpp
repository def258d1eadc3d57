#include "terminal/Marks.h"

#include <algorithm>

#include "game/guide/PointingHand.h"
#include "game/redDot/RedDot.h"
#include "libs/Text.h"
#include "terminal/Labels.h"
#include "tessel/control/ScrollList.h"

namespace club::terminal {
namespace {

// The mark "emailRedPoint" belongs to the button "btnEmail".
struct Kind {
  std::string_view name, sign;
};
constexpr std::string_view waits = " (!)", tryThis = " (suggested)", nowThis = " (next step)";
constexpr Kind kinds[] = {{"redpoint", waits}, {"redtip", waits}, {"guidearrow", tryThis}};

const Kind* kindOf(const Node& mark) {
  const std::string name = toLowerCase(mark.name);
  const auto* kind = std::ranges::find_if(kinds, [&](const Kind& each) { return name.ends_with(each.name); });
  if (kind != std::end(kinds)) return kind;
  return dynamic_cast<const RedDot*>(&mark) ? &kinds[0] : nullptr;
}

bool isCalled(const Node& button, const std::string& name) {
  std::string own = toLowerCase(button.name);
  for (const std::string_view kind : {"btn", "select"})
    if (own.starts_with(kind)) own.erase(0, kind.size());
  if (own.ends_with("btn")) own.erase(own.size() - 3);
  return !own.empty() && name.ends_with(own);
}

// How a mark was matched with a button, the least reliable way first
enum class Meant { No, Beside, Called, Below };

class Finder {
 public:
  Finder(const Node& mark, std::string_view kind) : mark_(mark), name_(toLowerCase(mark.name)) {
    if (name_.ends_with(kind)) name_.erase(name_.size() - kind.size());
  }
  Meant operator()(const Choice& choice) const {
    // A mark inside a list belongs to one of its rows, not to the list itself
    if (dynamic_cast<const ScrollList*>(&*choice.view)) return Meant::No;
    if (choice.view->contains(&mark_)) return Meant::Below;
    if (!mark_.parent() || !isNear(*choice.view)) return Meant::No;
    for (const Node* node = &*choice.view; node && node != mark_.parent(); node = node->parent())
      if (isCalled(*node, name_)) return Meant::Called;
    return name_.empty() ? Meant::Beside : Meant::No;
  }

 private:
  const Node& mark_;
  std::string name_;

  bool isNear(const Node& button) const {
    const Node* around = mark_.parent();
    if (around->contains(&button)) return true;
    return !name_.empty() && around->parent() && around->parent()->contains(&button);
  }
};

void addSign(Page& page, std::string_view sign, const auto& fits) {
  Entry* marked = nullptr;
  Choice* best = nullptr;
  Meant how = Meant::No;
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices)
      if (const Meant fit = fits(choice); fit > how || fit == Meant::Below)
        how = fit, best = &choice, marked = entry;
  if (!best) return;
  const bool isRow = !marked->columns.empty() && (best->label.empty() || how == Meant::Beside);
  const auto name = std::ranges::find_if_not(marked->columns, isStatusLabel);
  std::string& told = isRow && name != marked->columns.end() ? *name : best->label;
  if (!told.ends_with(sign)) told += sign;
  best->isRecommended |= sign == tryThis;
}

void addHand(Page& page, const Node& target) {
  const auto isMeant = [&](const Choice& choice) { return target.contains(&*choice.view); };
  addSign(page, nowThis, [&](const Choice& each) { return isMeant(each) ? Meant::Beside : Meant::No; });
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) choice.isTutorialTarget |= isMeant(choice);
  for (Choice& way : page.exits)
    if (isMeant(way)) way.label += nowThis, way.isTutorialTarget = true;
}

}  // namespace

bool isButtonMark(const Node& node) { return kindOf(node) != nullptr; }

std::string withoutMarks(std::string text) {
  for (const std::string_view sign : {waits, tryThis, nowThis})
    for (size_t at = text.find(sign); at != text.npos; at = text.find(sign)) text.erase(at, sign.size());
  return text;
}

void addMarks(const Node& root, Page& page) {
  for (const auto& node : root.children()) {
    if (!node->isVisible()) continue;
    if (const Kind* kind = kindOf(*node))
      addSign(page, kind->sign, Finder(*node, kind->name));
    else if (const auto* hand = dynamic_cast<guide::PointingHand*>(&*node)) {
      if (const auto target = hand->target()) addHand(page, *target);
    }
    addMarks(*node, page);
  }
}

}  // namespace club::terminal
