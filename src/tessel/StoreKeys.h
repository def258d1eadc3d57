// Keys of the local store:
//
//   const Value player = stored::PlayerInfo.get();  // the stored record, not a copy
//   stored::Channel.set({});                        // clears it
#pragma once

#include "core/EventSystem.h"
#include "core/Store.h"

namespace club {

struct StoreKey {
  const char* key;
  Persistence mode = Persistence::MemoryOnly;
  void (*beforeSet)(const Value&) = nullptr;

  Value get() const { return cache().get(key); }
  bool set(const Value& value) const {
    if (beforeSet) beforeSet(value);
    return cache().setLocalData(key, value, mode);
  }
};

// Sent before the honours change, so that listeners can still read the old ones.
inline constexpr Event<Value> Refresh_Player_Detail_Trophy{"Refresh_Player_Detail_Trophy"};

namespace stored {

void applyGameServerUrl(const Value& server);
void announceHonoursChange(const Value& honours);
void applyVoicePack(const Value& pack);

// ---- The account, as sent by the server ----
inline constexpr StoreKey CurrentServer{"server", Persistence::MemoryOnly, applyGameServerUrl};
inline constexpr StoreKey Account{"account"};
inline constexpr StoreKey PlayerInfo{"playerInfo"};  // profile and currencies
inline constexpr StoreKey HomeEvents{"homeEvent"};
inline constexpr StoreKey PlayerCardsByPcid{"playerCardsMap"};  // a pcid is the unique id of a card
inline constexpr StoreKey CardPcidsByCid{"playerCidsMap"};      // a cid is the id of a card type
inline constexpr StoreKey PlayerCardPieces{"keyPlayerPiecesMap"};
inline constexpr StoreKey PlayerStickerPieces{"keyPlayerPasterPiecesMap"};
inline constexpr StoreKey StickersInBag{"keyPlayerPastersMap"};  // stickers that aren't on a card
inline constexpr StoreKey SavedLineUps{"playerTeams"};
inline constexpr StoreKey RedPacketsInBag{"redPacketMap"};
inline constexpr StoreKey EquipmentInBag{"equipsMap"};
inline constexpr StoreKey ItemsInBag{"itemsMap"};
inline constexpr StoreKey EquipPiece{"equipPiece"};
inline constexpr StoreKey MedalsInBag{"keyPlayerMedalsMap"};
inline constexpr StoreKey PlayerGuide{"playerGuide"};  // tutorial progress
inline constexpr StoreKey MiscPlayerData{"playerGenericData"};
inline constexpr StoreKey FeatureStates{"keyPlayerNewFunctionList"};

// ---- Modes and features ----
inline constexpr StoreKey LeagueInfo{"league"};
inline constexpr StoreKey FootballerLetters{"playerLetterInsidePlayer"};
inline constexpr StoreKey DisplayedHonours{"keyHonorShow", Persistence::MemoryOnly, announceHonoursChange};
inline constexpr StoreKey ArenaInfo{"keyArenaInfo"};
// True if guilds are unlocked, but the player hasn't opened the guild screen yet
inline constexpr StoreKey IsGuildFeatureNew{"keyGuildFirstEnter"};
inline constexpr StoreKey IsBeginnerCarnivalOpen{"keyIsOpenBeginnerCarnival"};

// ---- Notices and the user interface ----
inline constexpr StoreKey HasUnreadLetter{"keyHasNoReadMessage"};
inline constexpr StoreKey HasAnswerableLetter{"keyFinishMessage"};
inline constexpr StoreKey EventButtonVisibility{"keyEnterBtnGroupShowFlags"};
inline constexpr StoreKey MustRedownloadAfterLogout{"keyIsClearData"};

// ---- The publisher's software ----
inline constexpr StoreKey Channel{"channel"};
inline constexpr StoreKey ChannelUserId{"cuid"};
inline constexpr StoreKey PublisherUserId{"uid"};
inline constexpr StoreKey IsSharingEnabled{"keyIsOpenShare"};
inline constexpr StoreKey IsShareTaskComplete{"keyIsShareTaskComplete"};
inline constexpr StoreKey IsHuaweiChannel{"keyIsContainHWCard"};

// ---- Choices that are saved on the device ----
inline constexpr StoreKey SelectedVoicePack{"useCommentIndex", Persistence::Preference, applyVoicePack};
inline constexpr StoreKey SkipsMatchOpening{"skipMatchOpening", Persistence::Preference};
inline constexpr StoreKey HasSignedInBefore{"keyShowNoticeBoard", Persistence::Preference};
inline constexpr StoreKey GraphicsQuality{"keyQualityLevel", Persistence::Preference};
// Switches are 0 or 1. Volumes are between 0 and 1.
inline constexpr StoreKey IsMusicOn{"keySettingsMusicOpen", Persistence::Preference};
inline constexpr StoreKey MusicVolume{"keySettingsMusicVolume", Persistence::Preference};
inline constexpr StoreKey AreSoundEffectsOn{"keySettingsSoundEffectOpen", Persistence::Preference};
inline constexpr StoreKey SoundEffectVolume{"keySettingsSoundEffectVolume", Persistence::Preference};
inline constexpr StoreKey MasterVolume{"keyAudioGlobalVolume_global", Persistence::Preference};

}  // namespace stored
}  // namespace club
