#include "emulator/athlete/Marking.h"

#include <algorithm>

#include "emulator/state/Match.h"

namespace emulator {
namespace {

using SingleLink = Athlete* Marks::*;
using ListLink = FixedVec<Athlete*, 11> Marks::*;

void relate(Athlete& athlete, Athlete* target, SingleLink link, ListLink backLink) {
  Athlete*& current = athlete.marks.*link;
  if (current == target) return;
  if (current) {
    auto& list = current->marks.*backLink;
    const auto found = std::ranges::find(list, &athlete);
    if (found != list.end()) list.erase(static_cast<std::size_t>(found - list.begin()));
  }
  current = target;
  if (target) (target->marks.*backLink).push_back(&athlete);
}

void pairUp(Athlete& athlete, Athlete* target, SingleLink link, SingleLink backLink) {
  Athlete*& current = athlete.marks.*link;
  if (current) current->marks.*backLink = nullptr;
  if (target) {
    Athlete*& targetLink = target->marks.*backLink;
    if (targetLink) targetLink->marks.*link = nullptr;
    targetLink = &athlete;
  }
  current = target;
}

}  // namespace

void setMark(Athlete& athlete, Athlete* target) {
  relate(athlete, target, &Marks::marking, &Marks::markedBy);
}
void setCover(Athlete& athlete, Athlete* target) {
  relate(athlete, target, &Marks::covering, &Marks::coveredBy);
}
void setClosingDown(Athlete& athlete, Athlete* target) {
  pairUp(athlete, target, &Marks::closing, &Marks::closedBy);
}
void setFillingIn(Athlete& athlete, Athlete* target) {
  pairUp(athlete, target, &Marks::fillingIn, &Marks::filledInBy);
}

void removeFromMarking(Athlete& athlete) {
  Marks& marks = athlete.marks;
  setMark(athlete, nullptr);
  setCover(athlete, nullptr);
  setClosingDown(athlete, nullptr);
  setFillingIn(athlete, nullptr);
  while (!marks.markedBy.empty()) setMark(*marks.markedBy.back(), nullptr);
  while (!marks.coveredBy.empty()) setCover(*marks.coveredBy.back(), nullptr);
  if (marks.closedBy) setClosingDown(*marks.closedBy, nullptr);
  if (marks.filledInBy) setFillingIn(*marks.filledInBy, nullptr);
}

}  // namespace emulator
