// The stickers on a card dress its screen: backgrounds, frames and captions come in four looks. Whatever is
// to be dressed says so where it is declared:
//
//   Ui<SkinImage> bottom{this, "bottom", "Border"};
//   Ui<SkinText> name{this, "name"};
//   dress(*view, card);                              // all of them at once
#pragma once

#include <string>
#include <string_view>

#include "game/card/CardModel.h"
#include "host/Graphics.h"

namespace club::cardDetail {

inline constexpr Color dimmed{0, 1, 1};  // pictures of what isn't there yet

struct SkinImage : Image {
  explicit SkinImage(const char* stemName) : stem(stemName) {}
  const char* const stem;
};
struct SkinText : Text {};

void dress(Node& screen, const CardModel& card);
std::string skinOf(std::string_view stem, int stickers);  // a `PasterMainType`

}  // namespace club::cardDetail
