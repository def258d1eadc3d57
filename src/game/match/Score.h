// A match's score. Each page has its own separator, but the terminal writes all scores as "2-1", between the
// names of the two clubs.
//
//   Ui<Score> score{this, "score"};
//   score->set(home["goals"], away["goals"], " : ");
#pragma once

#include "host/ClarifiedText.h"

namespace club {

struct Score : ClarifiedText {
  using ClarifiedText::set;
  void set(const Value& left, const Value& right, const std::string& separator,
           const std::string& penalties = "") {
    set(left.text() + separator + right.text() + penalties, left.text() + "-" + right.text() + penalties);
  }
};

}  // namespace club
