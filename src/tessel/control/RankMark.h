// A rank in a table: a medal for the first three ranks, a number for all others.
//
//   place->initView(row["rank"]);
//   place->initView(row["rank"], "ladder_rank");  // "Rank 4"
#pragma once

#include "core/Lang.h"
#include "host/ClarifiedText.h"
#include "tessel/View.h"

namespace club {

struct RankMark : View {
  Ui<Node> medals[3]{{this, "num1"}, {this, "num2"}, {this, "num3"}};
  Ui<ClarifiedText> number{this, "number"};

  void initView(const Value& rank, const char* text = nullptr) {
    const bool hasMedal = rank.num() >= 1 && rank.num() <= 3;
    for (int i = 0; i < 3; ++i) medals[i]->show(rank.num() == i + 1);
    number->show(!hasMedal);
    number->set(text ? Value(trans(text, rank)) : rank, rank.text());
  }
};

}  // namespace club
