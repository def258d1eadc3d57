// Draws cards, from the confirmation of the price to the result. `DrawKinds.h` describes the kinds of draws.
//
//   run(draw("A1", true, Presentation::Immediate));
#pragma once

#include "features/draw/DrawKinds.h"
#include "host/Task.h"
#include "tessel/Screen.h"

namespace club::draw {

// `Immediate`: the store asks before spending diamonds, and then shows the result. `Animated`: the draw
// screen shows the price on its buttons, and plays a scene in which the player kicks a ball.
enum class Presentation { Immediate, Animated };

// Returns whether the draw succeeded. The cards are then in the account, even if the screen has closed.
Task<bool> draw(std::string tag, bool ten, Presentation manner);

// Asks the player once to rate the game, after he has drawn a card of high quality. Works only on some
// devices.
void askForRating(const Value& won);

inline constexpr Dialog<void(std::string tag)> Odds{"ui/controllers/gacha/GachaDetailCtrl"};
inline constexpr Dialog<void(Value won)> DrawScene{"ui/controllers/gacha/GachaAnimationCtrl"};
// Returns true if the player has drawn ten more cards.
inline constexpr Dialog<bool(Value won, std::string tag, bool inScene)> TenDrawn{
    "ui/controllers/gacha/GachaTenCtrl"};

}  // namespace club::draw
