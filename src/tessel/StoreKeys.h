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

void useServer(const Value& server);  // requests go to its `url` from now on, if that can be trusted
void announceHonors(const Value& honors);
void useVoicePack(const Value& pack);                    // of the commentators; "default" is the game's own
bool setSpecialEvents(const Value& events, bool stamp);  // with the time at which they came

// The account, as the server sent it
inline constexpr StoreKey CurrentServer{"server", Persist::No, useServer};
inline constexpr StoreKey Account{"account"};
inline constexpr StoreKey LoginPlate{"loginPlate"};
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
inline constexpr StoreKey QuestInfo{"questInfo"};  // story progress
inline constexpr StoreKey LeagueInfo{"league"};
inline constexpr StoreKey CardIndexInfo{"cardIndex"};
inline constexpr StoreKey PlayerLetterInfo{"playerLetter"};
inline constexpr StoreKey PlayerLetterInsidePlayer{"playerLetterInsidePlayer"};
inline constexpr StoreKey PlayerLetterViewInfo{"playerLetterView"};
inline constexpr StoreKey HonorShowData{"keyHonorShow", Persist::No, announceHonors};
inline constexpr StoreKey HonorChangePos{"keyHonorPos"};  // for the trophy room
inline constexpr StoreKey CourtBuildData{"keyCourtBuild"};
inline constexpr StoreKey TransferInfo{"keyTransferInfo"};
inline constexpr StoreKey ArenaInfo{"keyArenaInfo"};
inline constexpr StoreKey PeakTeamData{"keyPeakTeamData"};
inline constexpr StoreKey PeakOpponentData{"keyPeakOpponentData"};
inline constexpr StoreKey PeakSweepFlag{"keyPeakSweepFlag"};
inline constexpr StoreKey GuildFirstEnter{"keyGuildFirstEnter"};
inline constexpr StoreKey TransportIds{"transportIds"};  // `pid` and `sid` of the run on view
inline constexpr StoreKey SpecialEvents{"keySpecialEvents"};
inline constexpr StoreKey SpecialEventsTimestamp{"keySpecialEventsTimestamp"};
inline constexpr StoreKey ActivityData{"keyActivity"};
inline constexpr StoreKey ActivityViewData{"keyActivityView"};
inline constexpr StoreKey IsOpenBeginnerCarnival{"keyIsOpenBeginnerCarnival"};
inline constexpr StoreKey OtherPlayerCardsMap{"otherPlayerCardsMap"};
inline constexpr StoreKey OtherPlayerTeams{"otherPlayerTeams"};
inline constexpr StoreKey FriendSpInfo{"friendSp"};        // how many
inline constexpr StoreKey FriendReqInfo{"friendReq"};      // how many
inline constexpr StoreKey FriendMatchInfo{"friendMatch"};  // how many

// The match
inline constexpr StoreKey MatchInfo{"matchInfo"};         // the match about to be played
inline constexpr StoreKey MatchResult{"matchResult"};     // taken by the mode that asked for it
inline constexpr StoreKey LoseGuideData{"keyLoseGuide"};  // advice after a lost match

// Notices and the interface
inline constexpr StoreKey MenuBarData{"menuBarData"};
inline constexpr StoreKey LevelUpLock{"keyLevelUpLock"};  // holds notices back
inline constexpr StoreKey LevelUpData{"keyLevelUpData"};
inline constexpr StoreKey VIPLevelUpLock{"keyVIPLevelUpLock"};  // holds notices back
inline constexpr StoreKey VIPLevelUpData{"keyVIPLevelUpData"};
inline constexpr StoreKey HasNoReadMessage{"keyHasNoReadMessage"};
inline constexpr StoreKey HasFinishMessage{"keyFinishMessage"};
inline constexpr StoreKey IsChatViewOpen{"keyChatView"};
inline constexpr StoreKey ChatSideData{"keyChatSideChatData"};
inline constexpr StoreKey SevenDayLoginFlag{"keySevenDayLoginFlag"};
inline constexpr StoreKey EnterBtnGroupShowFlags{"keyEnterBtnGroupShowFlags"};
inline constexpr StoreKey IsClearData{"keyIsClearData"};  // the next logout clears downloads

// The publisher's software
inline constexpr StoreKey Channel{"channel"};
inline constexpr StoreKey Cuid{"cuid"};  // the publisher's user id
inline constexpr StoreKey Uid{"uid"};    // as shown on the profile
inline constexpr StoreKey IsOpenShareSDK{"keyIsOpenShare"};
inline constexpr StoreKey IsShareTaskComplete{"keyIsShareTaskComplete"};
inline constexpr StoreKey SharePlatform{"keySharePlatform"};
inline constexpr StoreKey IsContainHWCard{"keyIsContainHWCard"};

// Choices that stay on the device
inline constexpr StoreKey CommentResList{"commentResList", Persist::File};  // commentary packs on the device
inline constexpr StoreKey UseCommentIndex{"useCommentIndex", Persist::Preference, useVoicePack};
inline constexpr StoreKey NotFirstLoad{"notFirstLoad", Persist::Preference};
inline constexpr StoreKey SkipMatchOpening{"skipMatchOpening", Persist::Preference};
inline constexpr StoreKey IsShowNoticeBoard{"keyShowNoticeBoard", Persist::Preference};
inline constexpr StoreKey IsHasSSCard{"keyHasSSCard", Persist::Preference};  // asked for a comment
inline constexpr StoreKey QualityLevel{"keyQualityLevel", Persist::Preference};
inline constexpr StoreKey IsOpenRealTimeVideo{"keyIsOpenRealTimeVideo", Persist::Preference};
// Of the settings screen: a switch is on at 1, a volume goes from 0 to 1, and one never set counts as 1
inline constexpr StoreKey MusicOpen{"keySettingsMusicOpen", Persist::Preference};
inline constexpr StoreKey MusicVolume{"keySettingsMusicVolume", Persist::Preference};
inline constexpr StoreKey SoundEffectOpen{"keySettingsSoundEffectOpen", Persist::Preference};
inline constexpr StoreKey SoundEffectVolume{"keySettingsSoundEffectVolume", Persist::Preference};
inline constexpr StoreKey AudioGlobalVolume{"keyAudioGlobalVolume_global", Persist::Preference};

}  // namespace stored
}  // namespace club
