// The pages and dialogs of a card's screen, and the events between them
#pragma once

#include "core/EventSystem.h"
#include "game/card/CardModel.h"
#include "tessel/Request.h"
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
// Selects the copy of the card that a rebirth uses up.
inline constexpr Dialog<void(Value pcid, Value chosen)> Material{
    "ui/controllers/cardDetail/RebornPlayerChooseCtrl"};
inline constexpr Route<void(Value id, Value squad)> MoreInfo{
    "ui/controllers/cardMoreInfo/CardMoreInfoEntrance"};
inline constexpr Dialog<void(Value id, Value squad)> CardProfile{
    "ui/controllers/cardDetail/PlayerInstructionCtrl"};

inline constexpr Endpoint cardUpgradeEquips{"card/upgradeEquips", "pcid", "slots"};
inline constexpr Endpoint cardUpgrade{"card/upgrade", "pcid"};                // "advance" on the pages
inline constexpr Endpoint cardAdvance{"card/advance", "pcid"};                // trains the attributes
inline constexpr Endpoint cardAdvanceConfirm{"card/advanceConfirm", "pcid"};  // keeps the training's result

inline constexpr int maxSlots = 6;  // for equipment, and also for skills

// `id` identifies a card in the catalogue or in `squad`. An absent squad stands for the player's own cards.
CardModel findCard(const Value& id, const Value& squad);
inline double potentialLeft(const CardModel& card) {
  return card.getStaticPotential() - card.getUsedPotential();
}

inline constexpr Event<ScreenCall> CardDialogRequested{"CardDetail_ClickDialog"};

bool hasExpItems();  // for raising a card's level

// Sent by the `Material` dialog, with the id of the selected card
inline constexpr Event<Value> MaterialChosen{"RebornPlayerChooseModel_ConfirmChooseCard"};
// Returns -1 if the card can't have another rebirth.
int requiredMaterialUpgrades(const CardModel& card);

// While an instance exists, the screen doesn't update the card, so that an animation can show the changes.
class CardDisplayPause {
 public:
  CardDisplayPause();
  CardDisplayPause(const CardDisplayPause&) = delete;
  ~CardDisplayPause();
  static bool isActive();
};
// Sent when the screen may update the card again
inline constexpr Event<> CardDisplayResumed{"CardDetail_Moves"};

}  // namespace club::cardDetail
