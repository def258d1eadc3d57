// The pages behind the store's tabs
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::store {

inline constexpr Scene<void(std::string draw, bool isAnimated)> DrawPage{
    "ui/controllers/store/GachaPageCtrl"};
// If `selection` is "firstPay", highlights the box for the first purchase.
inline constexpr Scene<void(std::string selection)> GiftBoxes{"ui/controllers/store/GiftBoxPageCtrl"};
// `page` is "item", "playerPiece", "pasterPiece" or "honorStore". `stickerType` can limit "pasterPiece" to
// one type of sticker.
inline constexpr Scene<void(std::string page, Value stickerType)> Mall{"ui/controllers/store/MallCtrl"};
inline constexpr Scene<void()> HonourStore{"ui/controllers/store/HonorStoreCtrl"};
inline constexpr Scene<void(Value leavesAt)> Agent{"ui/controllers/store/AgentCtrl"};

inline constexpr Scene<void()> MysteryShop{"ui/controllers/store/PlayerLeadIntoAidCtrl"},
    CardExchange{"ui/controllers/store/PlayerExchangeCtrl"};

// Returns a text such as "3 / 5", with a red number if nothing remains.
inline std::string countText(int remaining, int maximum) {
  const std::string colour = remaining > 0 ? "<color=#9CDC14>" : "<color=red>";
  return colour + std::to_string(remaining) + "</color> / " + std::to_string(maximum);
}

// The argument is the agent's new time of departure.
inline constexpr Event<Value> AgentDepartureChanged{"Store_AgentStays"};
// The argument says whether the button for draws needs a red dot.
inline constexpr Event<bool> DrawRedDotChanged{"Gacha_RedPoint"};

}  // namespace club::store
