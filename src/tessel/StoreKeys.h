// Everything that the client keeps in the local store, under its key and in its way of keeping it:
//
//   const Value player = stored::PlayerInfo.get();    // the record itself, absent before the login
//   stored::MatchResult.set({});                      // clears it
#pragma once

#include "core/EventSystem.h"
#include "core/Store.h"

namespace club {

struct StoreKey {
  const char* key;
  Persist mode = Persist::No;
  void (*beforeSet)(const Value&) = nullptr;

  Value get() const { return cache().get(key); }
  bool set(const Value& value) const {
    if (beforeSet) beforeSet(value);
    return cache().setLocalData(key, value, mode);
  }
};

// Sent before the honours change, so a listener that reads them still sees the old ones.
inline constexpr Event<Value> Refresh_Player_Detail_Trophy{"Refresh_Player_Detail_Trophy"};

namespace stored {

void onServerChanged(const Value& server);  // requests go to its `url` from now on, if that can be trusted
void onHonorsChanged(const Value& honors);
void onVoicePackChanged(const Value& pack);  // of the commentators; "default" is the game's own

// The account, as the server sent it
inline constexpr StoreKey CurrentServer{"server", Persist::No, onServerChanged};
inline constexpr StoreKey Account{"account"};
inline constexpr StoreKey PlayerInfo{"playerInfo"};  // profile and currencies
inline constexpr StoreKey HomeEvent{"homeEvent"};
inline constexpr StoreKey PlayerCardsMap{"playerCardsMap"};                   // owned cards by their own id
inline constexpr StoreKey PlayerCidsMap{"playerCidsMap"};                     // the same by catalogue id
inline constexpr StoreKey PlayerPiecesMap{"keyPlayerPiecesMap"};              // of cards
inline constexpr StoreKey PlayerPasterPiecesMap{"keyPlayerPasterPiecesMap"};  // of stickers
inline constexpr StoreKey PlayerPastersMap{"keyPlayerPastersMap"};            // stickers not on a card
inline constexpr StoreKey PlayerTeams{"playerTeams"};                         // saved line-ups
inline constexpr StoreKey RedPacketMap{"redPacketMap"};
inline constexpr StoreKey EquipsMap{"equipsMap"};
inline constexpr StoreKey ItemsMap{"itemsMap"};
inline constexpr StoreKey EquipPiece{"equipPiece"};
inline constexpr StoreKey PlayerMedalsMap{"keyPlayerMedalsMap"};
inline constexpr StoreKey PlayerGuide{"playerGuide"};              // tutorial progress
inline constexpr StoreKey PlayerGenericData{"playerGenericData"};  // card-bag extension, league difficulty
inline constexpr StoreKey PlayerNewFunctionData{"keyPlayerNewFunctionList"};

// Modes and features
inline constexpr StoreKey LeagueInfo{"league"};
inline constexpr StoreKey PlayerLetterInsidePlayer{"playerLetterInsidePlayer"};
inline constexpr StoreKey HonorShowData{"keyHonorShow", Persist::No, onHonorsChanged};
inline constexpr StoreKey ArenaInfo{"keyArenaInfo"};
inline constexpr StoreKey GuildFirstEnter{"keyGuildFirstEnter"};  // guilds are open, and new to him
inline constexpr StoreKey IsOpenBeginnerCarnival{"keyIsOpenBeginnerCarnival"};

// The match
inline constexpr StoreKey MatchInfo{"matchInfo"};      // the match about to be played
inline constexpr StoreKey MatchResult{"matchResult"};  // taken by the mode that asked for it

// Notices and the interface
inline constexpr StoreKey HasNoReadMessage{"keyHasNoReadMessage"};
inline constexpr StoreKey HasFinishMessage{"keyFinishMessage"};
inline constexpr StoreKey EnterBtnGroupShowFlags{"keyEnterBtnGroupShowFlags"};
inline constexpr StoreKey IsClearData{"keyIsClearData"};  // the next logout clears downloads

// The publisher's software
inline constexpr StoreKey Channel{"channel"};
inline constexpr StoreKey Cuid{"cuid"};  // the publisher's user id
inline constexpr StoreKey Uid{"uid"};    // as shown on the profile
inline constexpr StoreKey IsOpenShareSDK{"keyIsOpenShare"};
inline constexpr StoreKey IsShareTaskComplete{"keyIsShareTaskComplete"};
inline constexpr StoreKey IsContainHWCard{"keyIsContainHWCard"};

// Choices that stay on the device
inline constexpr StoreKey UseCommentIndex{"useCommentIndex", Persist::Preference, onVoicePackChanged};
inline constexpr StoreKey SkipMatchOpening{"skipMatchOpening", Persist::Preference};
inline constexpr StoreKey IsShowNoticeBoard{"keyShowNoticeBoard", Persist::Preference};
inline constexpr StoreKey QualityLevel{"keyQualityLevel", Persist::Preference};
// Of the settings screen: a switch is on at 1, a volume goes from 0 to 1, and one never set counts as 1
inline constexpr StoreKey MusicOpen{"keySettingsMusicOpen", Persist::Preference};
inline constexpr StoreKey MusicVolume{"keySettingsMusicVolume", Persist::Preference};
inline constexpr StoreKey SoundEffectOpen{"keySettingsSoundEffectOpen", Persist::Preference};
inline constexpr StoreKey SoundEffectVolume{"keySettingsSoundEffectVolume", Persist::Preference};
inline constexpr StoreKey AudioGlobalVolume{"keyAudioGlobalVolume_global", Persist::Preference};

}  // namespace stored
}  // namespace club
