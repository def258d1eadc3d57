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
struct MarkKind {
  std::string_view name, sign;
};
constexpr std::string_view waitingSign = " (!)", suggestedSign = " (suggested)",
                           nextStepSign = " (next step)";
constexpr MarkKind markKinds[] = {
    {"redpoint", waitingSign}, {"redtip", waitingSign}, {"guidearrow", suggestedSign}};

const MarkKind* kindOf(const Node& mark) {
  const std::string name = toLowerCase(mark.name);
  const auto* kind =
      std::ranges::find_if(markKinds, [&](const MarkKind& each) { return name.ends_with(each.name); });
  if (kind != std::end(markKinds)) return kind;
  return dynamic_cast<const RedDot*>(&mark) ? &markKinds[0] : nullptr;
}

bool isNamedLike(const Node& button, const std::string& markName) {
  std::string buttonName = toLowerCase(button.name);
  for (const std::string_view affix : {"btn", "select"})
    if (buttonName.starts_with(affix)) buttonName.erase(0, affix.size());
  if (buttonName.ends_with("btn")) buttonName.erase(buttonName.size() - 3);
  return !buttonName.empty() && markName.ends_with(buttonName);
}

// From the weakest relation to the strongest
enum class Relation { None, Beside, SameName, Inside };

class RelationToMark {
 public:
  RelationToMark(const Node& mark, std::string_view nameEnding) : mark_(mark), name_(toLowerCase(mark.name)) {
    if (name_.ends_with(nameEnding)) name_.erase(name_.size() - nameEnding.size());
  }
  Relation operator()(const Choice& choice) const {
    // A mark inside a list belongs to one of its rows, not to the list itself
    if (dynamic_cast<const ScrollList*>(&*choice.view)) return Relation::None;
    if (choice.view->contains(&mark_)) return Relation::Inside;
    if (!mark_.parent() || !isNear(*choice.view)) return Relation::None;
    for (const Node* node = &*choice.view; node && node != mark_.parent(); node = node->parent())
      if (isNamedLike(*node, name_)) return Relation::SameName;
    return name_.empty() ? Relation::Beside : Relation::None;
  }

 private:
  const Node& mark_;
  std::string name_;

  bool isNear(const Node& button) const {
    const Node* parent = mark_.parent();
    if (parent->contains(&button)) return true;
    return !name_.empty() && parent->parent() && parent->parent()->contains(&button);
  }
};

void addSign(Page& page, std::string_view sign, const auto& relationOf) {
  Entry* bestEntry = nullptr;
  Choice* bestChoice = nullptr;
  Relation bestRelation = Relation::None;
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices)
      if (const Relation relation = relationOf(choice);
          relation > bestRelation || relation == Relation::Inside)
        bestRelation = relation, bestChoice = &choice, bestEntry = entry;
  if (!bestChoice) return;
  const bool isRow =
      !bestEntry->columns.empty() && (bestChoice->label.empty() || bestRelation == Relation::Beside);
  const auto name = std::ranges::find_if_not(bestEntry->columns, isStatusLabel);
  std::string& markedText = isRow && name != bestEntry->columns.end() ? *name : bestChoice->label;
  if (!markedText.ends_with(sign)) markedText += sign;
  bestChoice->isRecommended |= sign == suggestedSign;
}

void markTutorialTarget(Page& page, const Node& target) {
  const auto isTarget = [&](const Choice& choice) { return target.contains(&*choice.view); };
  addSign(page, nextStepSign, [&](const Choice& each) {
    return &*each.view == &target ? Relation::Inside : isTarget(each) ? Relation::Beside : Relation::None;
  });
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) choice.isTutorialTarget |= isTarget(choice);
  for (Choice& exit : page.exits)
    if (isTarget(exit)) exit.label += nextStepSign, exit.isTutorialTarget = true;
}

// If the speaker waits for "continue", the hand only shows what the speech is about.
bool isExplaining(const Page& page) {
  return std::ranges::any_of(page.body, [](const Section& section) {
    return section.isSpeech && std::ranges::any_of(section.looseEntries,
                                                   [](const Entry& entry) { return !entry.choices.empty(); });
  });
}

}  // namespace

bool isButtonMark(const Node& node) { return kindOf(node) != nullptr; }

std::string withoutMarkSigns(std::string text) {
  for (const std::string_view sign : {waitingSign, suggestedSign, nextStepSign})
    for (size_t index = text.find(sign); index != text.npos; index = text.find(sign))
      text.erase(index, sign.size());
  return text;
}

void addMarks(const Node& root, Page& page) {
  for (const auto& node : root.children()) {
    if (!node->isVisible()) continue;
    if (const MarkKind* kind = kindOf(*node))
      addSign(page, kind->sign, RelationToMark(*node, kind->name));
    else if (const auto* hand = dynamic_cast<guide::PointingHand*>(&*node)) {
      if (const auto target = hand->target(); target && !isExplaining(page))
        markTutorialTarget(page, *target);
    }
    addMarks(*node, page);
  }
}

}  // namespace club::terminal
