#include "terminal/Cell.h"

#include <algorithm>

#include "libs/Text.h"

namespace club::terminal {
namespace {

struct Look {
  State state;
  std::string_view word, sign;
  Style style;
};
constexpr Look looks[] = {{State::NextStep, "(next step)", "▸", Style::Attention},
                          {State::Suggested, "(suggested)", "▸", Style::Attention},
                          {State::Chosen, "(chosen)", "●", Style::Chosen},
                          {State::On, "(on)", "■", Style::Chosen},
                          {State::Off, "(off)", "□", Style::Caption},
                          {State::Waiting, "(!)", "!", Style::Attention},
                          {State::New, "(new)", "!", Style::Attention},
                          {State::Locked, "(locked)", "×", Style::Caption},
                          {State::Done, "(done)", "✓", Style::Done},
                          {State::Collected, "(collected)", "✓", Style::Done},
                          {State::Reached, "(reached)", "✓", Style::Done},
                          {State::Yours, "(yours)", "✓", Style::Done}};

const Look& lookOf(State state) { return *std::ranges::find(looks, state, &Look::state); }

}  // namespace

std::string nameIn(const Cell& cell) { return trim(cell.caption + ' ' + cell.text); }

std::string wordsOf(const Cell& cell) { return trim(nameIn(cell) + ' ' + cell.note); }

std::string wordsOf(const Cells& cells, const char* gap) {
  std::vector<std::string> words;
  for (const Cell& cell : cells)
    if (cell.hasWords()) words.push_back(wordsOf(cell));
  return join(words, gap);
}

Cell joined(const Cells& cells) {
  if (cells.size() == 1) return cells.front();
  Cell all;
  for (const Cell& cell : cells) {
    all.text = trim(all.text + ' ' + nameIn(cell));
    all.note = trim(all.note + ' ' + cell.note);
    all.states.insert(cell.states.begin(), cell.states.end());
    all.amounts.insert(all.amounts.end(), cell.amounts.begin(), cell.amounts.end());
  }
  return all;
}

Cell cellFromLabel(std::string label) {
  Cell cell;
  for (const auto& [state, word, sign, style] : looks) {
    const size_t start = label.find(word);
    if (start == label.npos) continue;
    label = trim(rtrim(label.substr(0, start)) + label.substr(start + word.size()));
    cell.states.insert(state);
  }
  const size_t noteStart = std::min(label.find('('), label.size());
  cell.text = rtrim(label.substr(0, noteStart)), cell.note = label.substr(noteStart);
  return cell;
}

std::string signOf(const States& states) {
  if (states.empty()) return " ";
  const Look& look = lookOf(*states.begin());
  return styled(look.style, std::string(look.sign));
}

std::string stateWords(const States& states) {
  std::vector<std::string> words;
  for (const State state : states) words.emplace_back(lookOf(state).word);
  return join(words, " ");
}

}  // namespace club::terminal
