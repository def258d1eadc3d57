// Changes the pictures and text colours of a card's screen to match the card's stickers.
//
//   Ui<SkinImage> bottom{this, "bottom", "Border"};
//   Ui<SkinText> name{this, "name"};
//   dress(*view, card);
#pragma once

#include <string>
#include <string_view>

#include "game/card/CardModel.h"
#include "host/ClarifiedText.h"
#include "host/Graphics.h"

namespace club::cardDetail {

struct SkinImage : Image {
  explicit SkinImage(const char* stem) : fileStem(stem) {}
  const char* const fileStem;
};
struct SkinText : ClarifiedText {};

void dress(Node& screen, const CardModel& card);
std::string skinImagePath(std::string_view stem, int stickerType);

}  // namespace club::cardDetail
