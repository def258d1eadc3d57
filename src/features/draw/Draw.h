// Draws random cards: confirms the price, pays, and shows the result.
//
//   const bool hasDrawn = co_await draw("A1", true, Presentation::Immediate);
#pragma once

#include "features/draw/DrawKinds.h"
#include "host/Task.h"
#include "tessel/Request.h"
#include "tessel/Screen.h"

namespace club::draw {

enum class Presentation { Immediate, Animated };

// Returns whether the draw succeeded.
Task<bool> draw(std::string tag, bool isTen, Presentation presentation);

void maybeAskForRating(const Value& prizes);

inline constexpr Dialog<void(std::string tag)> Odds{"ui/controllers/gacha/GachaDetailCtrl"};
inline constexpr Dialog<void(Value prizes)> DrawScene{"ui/controllers/gacha/GachaAnimationCtrl"};
// Returns true if the player has drawn ten more cards.
inline constexpr Dialog<bool(Value prizes, std::string tag, bool isAnimated)> TenDrawn{
    "ui/controllers/gacha/GachaTenCtrl"};

inline Request storeInfo() { return {"store/info", {{"ids", Value::list()}}}; }
inline constexpr auto storeView = Endpoint{"store/view", "id"}.asBackgroundAction();
inline constexpr Endpoint buyOneCard{"store/one", "id"};
inline constexpr Endpoint buyTenCard{"store/ten", "id"};
inline constexpr Endpoint gachaDetail{"store/gachaDetail", "id"};

}  // namespace club::draw
