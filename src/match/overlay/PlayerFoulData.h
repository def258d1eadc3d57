// A row that shows an athlete's foul or card
#pragma once

#include <utility>

#include "tessel/View.h"

namespace club::match {

struct PlayerFoulData : View {
  Ui<Text> numText{this, "numText"}, nameText{this, "nameText"}, timeText{this, "timeText"};
  Ui<Image> foulTypeImage{this, "foulTypeImage"};  // hidden for fouls without a card

  void initView(const Value& athlete, const std::string& event, int minute) {
    // Events and their pictures. Only the event "RedCard" begins with a capital letter.
    constexpr std::pair<const char*, const char*> cards[] = {{"RedCard", "redCard"},
                                                             {"yellowCard", "yellowCard"}};
    numText->set(athlete["number"]);
    nameText->set(athlete["name"]);
    timeText->set(std::to_string(minute) + "’");
    foulTypeImage->hide();
    for (const auto& [card, picture] : cards)
      if (event == card) {
        foulTypeImage->sprite = std::string("Assets/MorvaneRes/Game/UI/Match/MatchMenu/") + picture + ".png";
        foulTypeImage->show();
      }
  }
};

}  // namespace club::match
