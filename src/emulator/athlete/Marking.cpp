#include "emulator/athlete/Marking.h"

#include <algorithm>

#include "emulator/state/Match.h"

namespace emulator {
namespace {

using OneEnd = Athlete* Marks::*;
using ManyEnd = FixedVec<Athlete*, 11> Marks::*;

void relate(Athlete& athlete, Athlete* target, OneEnd own, ManyEnd others) {
  Athlete*& present = athlete.marks.*own;
  if (present == target) return;
  if (present) {
    auto& list = present->marks.*others;
    const auto place = std::ranges::find(list, &athlete);
    if (place != list.end()) list.erase(static_cast<std::size_t>(place - list.begin()));
  }
  present = target;
  if (target) (target->marks.*others).push_back(&athlete);
}

void pairUp(Athlete& athlete, Athlete* target, OneEnd own, OneEnd others) {
  Athlete*& present = athlete.marks.*own;
  if (present) present->marks.*others = nullptr;
  if (target) {
    Athlete*& before = target->marks.*others;
    if (before) before->marks.*own = nullptr;
    before = &athlete;
  }
  present = target;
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

bool isNotMarked(const Athlete& athlete) { return athlete.marks.markedBy.empty(); }

bool isMarkedBy(const Athlete& athlete, const Athlete& marker) { return marker.marks.marking == &athlete; }

void clearMarking(Athlete& athlete) {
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
