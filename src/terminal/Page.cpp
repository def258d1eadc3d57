#include "terminal/Page.h"

#include <algorithm>
#include <utility>

namespace club::terminal {
namespace {

template <class Sections>  // const, or not
auto entriesIn(std::initializer_list<Sections*> areas) {
  std::vector<decltype(&(*areas.begin())->front().rows.front())> all;
  for (Sections* sections : areas)
    for (auto& section : *sections)
      for (auto* entries : {&section.looseEntries, &section.rows})
        for (auto& entry : *entries) all.push_back(&entry);
  return all;
}

}  // namespace

std::vector<Entry*> entriesOnAllSheets(Page& page) { return entriesIn({&page.tabs, &page.bars}); }

std::vector<Entry*> entriesOf(Page& page) { return entriesIn({&page.tabs, &page.body, &page.bars}); }

bool isEmpty(const Page& page) {
  return page.tabs.empty() && page.body.empty() && page.bars.empty() && page.exits.empty();
}

std::vector<const Entry*> entriesOf(const Page& page) {
  return entriesIn({&page.tabs, &page.body, &page.bars});
}

std::vector<Choice> choicesOf(const Page& page) {
  std::vector<Choice> all;
  for (const Entry* entry : entriesOf(page))
    for (Choice choice : entry->choices) {
      choice.cellsInRow = entry->cells;
      all.push_back(std::move(choice));
    }
  std::ranges::copy(page.exits, std::back_inserter(all));
  return all;
}

}  // namespace club::terminal
