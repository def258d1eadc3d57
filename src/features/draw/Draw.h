// A draw, from the question what it may cost to what was drawn: see DrawKinds.h for the kinds.
//
//   run(draw("A1", true, Manner::Immediate));
#pragma once

#include "features/draw/DrawKinds.h"
#include "host/Task.h"
#include "tessel/Screen.h"

namespace club::draw {

// The store asks before diamonds are spent, and shows at once what was drawn. The draws' own screen tells the
// price on its buttons, and lets the player kick the ball for it.
enum class Presentation { Immediate, Animated };

// Answers whether he has drawn. By then the account has it, whatever becomes of the screen.
Task<bool> draw(std::string tag, bool ten, Presentation manner);

// Asks the player once, on a device that has a shop for it, whether he likes the game.
void askForRating(const Value& won);

inline constexpr Dialog<void(std::string tag)> Odds{"ui/controllers/gacha/GachaDetailCtrl"};
inline constexpr Dialog<void(Value won)> DrawScene{"ui/controllers/gacha/GachaAnimationCtrl"};
// Answers whether ten more have taken their place.
inline constexpr Dialog<bool(Value won, std::string tag, bool inScene)> TenDrawn{
    "ui/controllers/gacha/GachaTenCtrl"};

}  // namespace club::draw
