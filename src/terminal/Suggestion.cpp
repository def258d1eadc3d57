#include "terminal/Suggestion.h"

#include <functional>

#include "host/Controls.h"
#include "host/Labels.h"
#include "terminal/Labels.h"
#include "terminal/MatchView.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

const Choice* findOnSheet(const PageView& view, const auto& isWanted) {
  return view.findFirst(
      [&](const Choice& each) { return view.isOnSheet(each) && std::invoke(isWanted, each); });
}

// True for one of several crests, players or other things of which the player selects one
bool isOption(const Choice& choice) {
  const Node* ancestor = choice.view->parent();
  while (ancestor && !hasRole(*ancestor, optionsRole)) ancestor = ancestor->parent();
  return ancestor;
}

bool hasChosenOption(const PageView& view) {
  return view.findFirst([](const Choice& each) { return isOption(each) && each.isChosen(); });
}

bool leadsOn(const Choice& choice) {
  return (choice.onlyContinues || choice.isRecommended) && !isInMatchMenu(choice);
}

// The first button after the field sends its text, unless there is one that can't be undone.
const Choice* submitButtonOf(const Choice* field, const PageView& view) {
  if (!field) return nullptr;
  const auto isSubmit = [&](const Choice& each) {
    return each.index > field->index && !each.isExit && each.view->parent() == field->view->parent() &&
           dynamic_cast<const VmButton*>(&*each.view);
  };
  const Choice* const final = view.findFirst(
      [&](const Choice& each) { return isSubmit(each) && hasRole(*each.view, irreversibleRole); });
  return final ? final : view.findFirst(isSubmit);
}

}  // namespace

bool canBeNextStep(const Choice& choice) {
  return choice.isMainAction && choice.cost != Choice::Cost::Money && !choice.isLocked();
}

bool isTextField(const Choice& choice) { return dynamic_cast<const InputField*>(&*choice.view); }

const Choice* proposedTextField(const PageView& view) {
  return hasChosenOption(view) ? nullptr : findOnSheet(view, isTextField);
}

Suggestion suggestionOn(const PageView& view, const Choice* writtenField) {
  if (const Choice* const submit = submitButtonOf(writtenField, view))
    return {submit, submit->cost == Choice::Cost::Money};
  const Choice* next = findOnSheet(view, &Choice::isTutorialTarget);
  if (!next && view.tutorialTarget()) return {};  // it's on another sheet
  if (!next) next = findOnSheet(view, leadsOn);
  if (!next && !hasChosenOption(view)) next = findOnSheet(view, isOption);
  if (!next) next = findOnSheet(view, canBeNextStep);
  // The player may keep the name that the game has written into the field.
  const Choice* const field = next ? nullptr : proposedTextField(view);
  if (field && !dynamic_cast<const InputField&>(*field->view).text().empty())
    next = submitButtonOf(field, view);
  const bool surprises = next && next->hasConsequences && !view.page().isExpected;
  return {next, next && (next->mustBeSelected || surprises)};
}

}  // namespace club::terminal
