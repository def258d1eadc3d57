// A text on a page, with what the game knows about it. Only `Rows`, `Sections` and `Layout` turn this into lines with signs.
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "terminal/Styles.h"

namespace club::terminal {

// The most important comes first, because a row has room for a single sign.
enum class State : uint8_t {
  NextStep,
  Suggested,
  Chosen,
  On,
  Off,
  Waiting,
  New,
  Locked,
  Done,
  Collected,
  Reached,
  Yours
};
using States = std::set<State>;

struct ShownAmount {
  std::string currency, figure;  // "m" and "5,720K"
  auto operator<=>(const ShownAmount&) const = default;
};

struct Cell {
  enum class Kind : uint8_t { Text, Name, Speech, Quality, Score, ProgressBar };
  std::string caption{}, text{};  // "points" and "12"
  std::string note{};             // "(none left today)"
  States states{};
  Kind kind = Kind::Text;
  std::vector<ShownAmount> amounts{};  // which the text contains
  std::string crestColors{};           // a sample beside a club's name
  bool isPlayersClub = false;

  bool hasName() const { return !caption.empty() || !text.empty(); }
  bool hasWords() const { return hasName() || !note.empty(); }
  bool isEmpty() const { return !hasWords() && states.empty(); }
  bool operator==(const Cell&) const = default;
};
using Cells = std::vector<Cell>;

std::string nameIn(const Cell& cell);   // "points 12"
std::string wordsOf(const Cell& cell);  // with the note
std::string wordsOf(const Cells& cells, const char* gap = " ");
Cell joined(const Cells& cells);

// In a label, states and notes are in brackets: "(chosen)", or "league: # (locked)".
Cell cellFromLabel(std::string label);
std::string signOf(const States& states);      // such as "✓", or " "
std::string stateWords(const States& states);  // such as "(done)", for a state that stands alone

}  // namespace club::terminal
