// The pages and dialogs of a card's screen, and the events between them
#pragma once

#include "core/EventSystem.h"
#include "game/card/CardModel.h"
#include "tessel/Screen.h"

namespace club::cardDetail {

inline constexpr Scene<void(Value id, Value squad)> BasePage{"ui/controllers/cardDetail/BasePageCtrl"},
    ChemistryPage{"ui/controllers/cardDetail/ChemicalPageCtrl"},
    TrainPage{"ui/controllers/cardDetail/TrainPageCtrl"},
    AscendPage{"ui/controllers/cardDetail/AscendPageCtrl"},
    MedalPage{"ui/controllers/cardDetail/MedalPageCtrl"};

inline constexpr Dialog<void(Value pcid)> LevelUp{"ui/controllers/cardDetail/PlayerLevelUpCtrl"};
inline constexpr Dialog<void(Value id, int slot, Value squad)> Equipment{
    "ui/controllers/equip/EquipDetailCtrl"};
inline constexpr Dialog<void(Value pcid)> SmartTraining{"ui/controllers/cardDetail/TrainIntellectCtrl"};
inline constexpr Dialog<void(Value pcid, Value chosen)> Material{
    "ui/controllers/cardDetail/RebornPlayerChooseCtrl"};
inline constexpr Route<void(Value id, Value squad)> MoreInfo{
    "ui/controllers/cardMoreInfo/CardMoreInfoEntrance"};
inline constexpr Dialog<void(Value id, Value squad)> CardProfile{
    "ui/controllers/cardDetail/PlayerInstructionCtrl"};

// Finds a card in the catalogue, another manager's squad or the player's club. If the card isn't found, the
// result's `exists()` is false.
CardModel findCard(const Value& id, const Squad& squad);

inline constexpr Event<Target> CardDialogRequested{"CardDetail_ClickDialog"};

// The `Material` dialog sends the selected card as an event instead of returning it. When the player comes
// back from another screen, the dialog reopens without its caller.
inline constexpr Event<Value> MaterialChosen{"RebornPlayerChooseModel_ConfirmChooseCard"};
// Returns how many upgrades a second copy needs before the next rebirth can use it up, or -1 after the last
// rebirth.
int requiredMaterialUpgrades(const CardModel& card);

// While an instance exists, the screen doesn't update the card, so that an animation can show the changes.
class CardDisplayPause {
 public:
  CardDisplayPause();
  CardDisplayPause(const CardDisplayPause&) = delete;
  ~CardDisplayPause();
  static bool holds();
};
// Sent one frame after the last `CardDisplayPause` has been destroyed
inline constexpr Event<> CardDisplayResumed{"CardDetail_Moves"};

}  // namespace club::cardDetail
