// Requests for cards, equipment, stickers and badges
#pragma once

#include "tessel/Request.h"

namespace club::req {

inline constexpr Endpoint cardLock{"card/lock", "tpcid", "lock"};  // `lock`: 1 locks, 0 unlocks
inline constexpr Endpoint getPieceStoreList{"card/getPieceStoreList"};
inline constexpr Endpoint cardIncorporate{"card/incorporate", "cid"};
inline constexpr Endpoint cardIncorporateSpecial{"card/incorporateSpecial", "cid"};
inline constexpr Endpoint cardAccess{"card/cardAccess", "cid"};
inline constexpr Endpoint cardTrainIntellect{"card/smartAdvance", "pcid", "num", "select"};
inline constexpr Endpoint cardSell{"card/sell", "pcids"};
inline constexpr Endpoint cardUpgradeEquips{"card/upgradeEquips", "pcid", "slots"};
inline constexpr Endpoint cardUpgradeEquipsDirect{"card/upgradeEquipsDirect", "eid", "pcid", "slots"};
// `equips` is a list of {pcid, slots}, and `equipPieces` is a list of {pcid, eid, slots}.
inline constexpr Endpoint cardOnekeyEquip{"card/quickUpgrade", "pcid", "equips", "equipPieces"};
inline constexpr Endpoint cardUpgrade{"card/upgrade", "pcid"};
inline constexpr Endpoint cardAscend{"card/ascend", "pcid", "targetPcid"};
inline constexpr Endpoint cardAdvance{"card/advance", "pcid"};
inline constexpr Endpoint cardAdvanceConfirm{"card/advanceConfirm", "pcid"};
inline constexpr Endpoint cardSkillLvlUp{"card/skillLvlUp", "pcid", "slot", "costType"};
inline constexpr Endpoint cardAddExp{"card/addExp", "pcid", "itemID", "num"};

inline constexpr Endpoint equipIncorporate{"equip/incorporate", "eid"};

// Stickers
inline constexpr Endpoint pasterAdd{"paster/add", "ptcid"};
inline constexpr Endpoint pasterAppend{"paster/equip", "pcid", "ptid"};
inline constexpr Endpoint pasterUnEquip{"paster/unEquip", "pcid", "ptid"};
inline constexpr Endpoint pasterUseSkill{"paster/useSkill", "pcid", "oldPtid", "newPtid"};
inline constexpr Endpoint getPasterPieceStore{"paster/pieceStore"};
inline constexpr Endpoint pasterIncorporate{"paster/incorporate", "ptcid"};
inline constexpr Endpoint pasterDecomposition{"paster/decomposition", "ptid"};

// Badges
inline constexpr Endpoint medalEquip{"medal/equip", "pmid", "pcid", "position"};
inline constexpr Endpoint medalUnload{"medal/unload", "pcid"};
inline constexpr Endpoint medalSingleUnload{"medal/unloadMedal", "pcid", "pmid"};
inline constexpr Endpoint medalUpgrade{"medal/upgrade", "pmid"};
inline constexpr Endpoint medalUpgradeBenediction{"medal/upgradeBless", "pmid"};
inline constexpr Endpoint medalChangeBenediction{"medal/changeBless", "pmid"};
inline constexpr Endpoint medalDecomposition{"medal/decomposition", "pmid"};
inline constexpr Endpoint decompositionAll{"medal/decompositionAll", "pmids"};

inline constexpr Endpoint cardIndex{"album/get"};

}  // namespace club::req
