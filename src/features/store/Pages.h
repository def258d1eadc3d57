// What stands behind the store's tabs. A page asks the server anew whenever it shows, and again by itself
// after a purchase of its own. It gets what came behind the tab in `Shop`.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/Screen.h"

namespace club::store {

inline constexpr Scene<void(std::string draw, bool inScene)> DrawPage{"ui/controllers/store/GachaPageCtrl"};
inline constexpr Scene<void(std::string at)> GiftBoxes{
    "ui/controllers/store/GiftBoxPageCtrl"};  // "firstPay" shows the box for the first purchase
// Pages: "item", "playerPiece", "pasterPiece" (of one type of stickers, if given), "honorStore"
inline constexpr Scene<void(std::string page, Value stickerType)> Mall{"ui/controllers/store/MallCtrl"};
inline constexpr Scene<void()> HonourStore{"ui/controllers/store/HonorStoreCtrl"};
inline constexpr Scene<void(Value leaves)> Agent{"ui/controllers/store/AgentCtrl"};

// Behind the agent's own tabs
inline constexpr Scene<void()> MysteryShop{"ui/controllers/store/PlayerLeadIntoAidCtrl"},
    CardExchange{"ui/controllers/store/PlayerExchangeCtrl"};
std::string countText(int left, int most);  // "2 / 3", red when none are left

inline constexpr Event<Value> AgentExtended{"Store_AgentStays"};   // until when, as told with a new day
inline constexpr Event<bool> FreeDrawAvailable{"Gacha_RedPoint"};  // whether any draw on the page has news

}  // namespace club::store
