// The screens that any feature can open. `tessel/Screen.h` explains how to open them.
#pragma once

#include "tessel/Screen.h"

namespace club {

// ---- Login and home screen ----
inline constexpr Scene<void()> Login{"ui/controllers/login/LoginCtrl"};
inline constexpr Dialog<void(Value salesChannel)> Notice{"ui/controllers/login/NoticeCtrl"};
inline constexpr Scene<void()> Home{"ui/controllers/home/HomeMainCtrl"};
inline constexpr Dialog<void(Value calendar)> SignPlate{"ui/controllers/loginPlate/SignPlateCtrl"};
inline constexpr Route<void(bool hidesEvent)> BuyEnergy{"ui/controllers/common/UserStrengthCtrl"};
inline constexpr Dialog<void()> SupportMail{"ui/controllers/contactQXT/contactQXTCtrl"};
inline constexpr Route<void()> Settings{"ui/controllers/settings/SettingsCtrl"};
inline constexpr Route<void()> VoicePacks{"ui/controllers/commentSetting/CommentSettingCtrl"};
inline constexpr Dialog<void()> VideoReplay{"ui/controllers/videoReplay/VideoReplayCtrl"};
inline constexpr Route<void(std::string occasion, std::string name)> Share{"ui/common/ShareHelper"};
inline constexpr Dialog<void(bool inStore)> GoodGuide{"ui/control/guideComment/GoodGuideCtrl"};

// ---- Founding a club and changing its look ----
inline constexpr Scene<void()> CrestCreation{"ui/controllers/teamCreate/TeamLogoCreateCtrl"};
inline constexpr Scene<void()> KitCreation{"ui/controllers/teamCreate/TeamUniformCtrl"};
inline constexpr Scene<void()> NameCreation{"ui/controllers/teamCreate/TeamNameCtrl"};
// Tabs of the crest editor: "border", "color", "icon", "ribbon". Tabs of the kit editor: "mask", "color".
inline constexpr Scene<void(std::string tab)> CrestEditor{"ui/controllers/teamCreate/TeamLogoModifyCtrl"};
inline constexpr Scene<void(bool home, std::string tab)> KitEditor{
    "ui/controllers/teamCreate/TeamUniformModifyCtrl"};

// ---- Line-ups ----
// `edit` is a `LineUpEditor`.
inline constexpr Scene<void(Value edit)> LineUp{"ui/controllers/formation/FormationPageCtrl"};
inline constexpr Dialog<Value(Value tactics, bool requiresTouch)> TacticsChoice{
    "ui/scene/formation/FormationTacticsView"};

// ---- The story ----
//
// `frontier` opens the map at the next stage to clear, unless there is a `stage`.
// `equipment` is the item that the player wants.
inline constexpr Scene<void(std::string stage, bool frontier, Value equipment)> StoryMap{
    "ui/controllers/quest/QuestPageCtrl"};
inline constexpr Dialog<void(int stars, Value contents)> StarsWon{"ui/controllers/quest/QuestRewardCtrl"};

// ---- Cards ----
//
// `squad` is the cards' `Squad`. The player's own cards and catalogue cards don't need it. Pages: 0 base, 1
// chemistry, 2 training, 3 rebirth, 4 badges.
inline constexpr Scene<void(Value ids, int index, Value squad, int page, bool album)> CardDetail{
    "ui/controllers/cardDetail/CardDetailMainCtrl"};
inline constexpr Dialog<void(Value id, int skillIndex, Value squad)> SkillDetail{
    "ui/controllers/skill/SkillDetailCtrl"};
// Returns the `pcid` of the selected card. `whyNot` is {pcid: reason} for cards that can't be selected.
inline constexpr Dialog<Value(Value cards, Value current, Value whyNot)> CardChoice{
    "ui/controllers/common/CardChoiceCtrl"};
inline constexpr Scene<void()> OwnedCards{"ui/controllers/playerList/PlayerListMainCtrl"};
inline constexpr Dialog<void()> Capacity{"ui/controllers/playerList/PlayerLimitCtrl"};
inline constexpr Scene<void()> Album{"ui/controllers/cardIndex/CardIndexCtrl"};

// ---- Items; `item` is a `GameItem` ----
inline constexpr Scene<void()> Bag{"ui/controllers/itemList/ItemListMainCtrl"};
inline constexpr Dialog<void(Value item, bool isFromBag)> ItemDetail{
    "ui/controllers/itemList/ItemDetailCtrl"};
inline constexpr Dialog<void(Value item, bool hidesButtons)> GiftBox{
    "ui/controllers/itemList/GiftBoxDetailCtrl"};
inline constexpr Dialog<int(Value offer)> Purchase{"ui/controllers/itemList/ItemPurchaseCtrl"};
inline constexpr Dialog<void(Value item)> PieceDetail{"ui/controllers/playerPiece/PlayerPieceDetailCtrl"};
inline constexpr Dialog<void(Value item, bool isFromBag, Value pcid)> StickerDetail{
    "ui/controllers/paster/PasterDetailCtrl"};
inline constexpr Dialog<void(Value id, bool album)> CardStickers{"ui/controllers/paster/PasterQueueCtrl"};
inline constexpr Scene<void()> Medals{"ui/controllers/medal/MedalListCtrl"};
inline constexpr Dialog<void(Value item)> MedalDetail{"ui/controllers/medal/MedalDetailCtrl"};
inline constexpr Dialog<void()> Blessings{"ui/controllers/medal/MedalMenuCtrl"};
inline constexpr Dialog<void(Value item)> Envelope{"ui/controllers/crusade/CrusadeMailDetailCtrl"};
// `position` is a medal slot: 1 to 5, or 6 to 10 for goalkeepers.
inline constexpr Dialog<void(int position, Value pcid)> MedalFitting{
    "ui/controllers/medal/MedalEquipPageCtrl"};
inline constexpr Dialog<void(Value medal)> MedalStrengthening{"ui/controllers/medal/MedalStrengthinPageCtrl"};

// ---- The store ----
// `tab` is "agent", "gacha", "giftBox" or "item". `at` selects a draw, gift box or page on this tab.
inline constexpr Scene<void(std::string tab, std::string at, Value stickerType)> Shop{
    "ui/controllers/store/StoreCtrl"};
inline constexpr Scene<void(std::string draw)> Draws{"ui/controllers/gacha/GachaMainCtrl"};
// Pages: "charge", or "vip" for the benefits of VIP level `vip`. `atEnd` scrolls to the end of the list.
inline constexpr Dialog<void(std::string page, int vip, bool atEnd)> Recharge{
    "ui/controllers/charge/ChargeAndVIPCtrl"};
// Returns true if the player wants to see the benefits of the new level.
inline constexpr Dialog<bool(int level)> VipTip{"ui/controllers/charge/VIPTipCtrl"};

// ---- Modes ----
inline constexpr Route<void()> EnterLeague{"ui/controllers/league/LeagueCtrl"};
inline constexpr Scene<void()> SpecialEvents{"ui/controllers/specialEvents/SpecialEventsMainCtrl"};
inline constexpr Dialog<void()> PowerTarget{"ui/controllers/timeLimitChallenge/TimeLimitChallengeCtrl"};
inline constexpr Scene<void()> Ladder{"ui/controllers/ladder/LadderMainCtrl"};
inline constexpr Scene<void()> Rankings{"ui/controllers/rank/RankMainCtrl"};
inline constexpr Scene<void()> PeakSeries{"ui/controllers/peak/PeakMainCtrl"};
inline constexpr Scene<void()> Arena{"ui/controllers/arena/ArenaMainCtrl"};
inline constexpr Scene<void()> Escorts{"ui/controllers/transfort/TransportMainCtrl"};
inline constexpr Scene<void()> Training{"ui/controllers/training/TrainCtrl"};
// `kind`: 1 shooting, 2 dribbling, 3 stealing, 4 saving
inline constexpr Scene<void(Value pcid, int kind)> TrainingDrill{"ui/controllers/training/TrainSceneCtrl"};

// ---- The club's buildings ----
inline constexpr Scene<void()> Grounds{"ui/controllers/court/CourtMainCtrl"};
inline constexpr Route<void()> Scouts{"ui/controllers/court/courtScoutPlayer/ScoutEntrance"};
// Lets the player choose the grass and weather for matches. `kind` is the mode: "Ladder", "Transport",
// "Arena", or "Peak1" to "Peak3".
inline constexpr Route<void(std::string kind)> MatchSettings{
    "ui/controllers/court/technologyHall/CourtEntrance"};
inline constexpr Dialog<void(Value grounds, bool isHome, bool isNeutral)> MatchCourt{
    "ui/controllers/court/technologyHall/HomeCourtTechnologyCtrl"};

// ---- Letters and honours ----
inline constexpr Dialog<void()> Letters{"ui/controllers/playerLetter/PlayerLetterCtrl"};
inline constexpr Dialog<void(Value activity, Value subID)> ActivityLetter{
    "ui/controllers/playerLetter/ActivityPlayerLetterDetailCtrl"};
inline constexpr Scene<void()> TransferMarket{"ui/controllers/transferMarket/TransferMarketCtrl"};
inline constexpr Scene<void()> HonourPalace{"ui/controllers/honorPalace/HonorPalaceCtrl"};
// `slot` is the profile slot to fill with a trophy, or 0 to just show the trophies.
inline constexpr Dialog<void(int slot)> TrophyRoom{"ui/controllers/honorPalace/TrophyRoomCtrl"};
inline constexpr Dialog<void()> Mail{"ui/controllers/mail/MailListCtrl"};

// ---- Guilds and other managers ----
inline constexpr Route<void()> EnterGuild{"ui/controllers/guild/GuildEntrance"};
inline constexpr Route<void()> GuildWar{"ui/controllers/guild/guildWar/GuildWarMainCtrl"};
inline constexpr Route<void(Value gid)> ShowGuild{"ui/controllers/guild/GuildDetailEntrance"};
// `guild` is {gid, requestAcceptType}.
inline constexpr Route<void(Value guild)> ApplyToGuild{"ui/controllers/guild/GuildRequestEntrance"};
inline constexpr Route<void(Value pid, Value sid)> ShowManager{
    "ui/controllers/playerDetail/PlayerDetailEntrance"};
// Like `ShowManager`, for callers that have already loaded the profile
inline constexpr Dialog<void(Value profile, Value pid, Value sid, bool hidesActions, Value matchId,
                             Value arena)>
    Profile{"ui/controllers/playerDetail/PlayerDetailCtrl"};
inline constexpr Dialog<void(Value profile, Value pid, Value sid)> PeakProfile{
    "ui/controllers/playerDetail/PeakPlayerDetailCtrl"};
inline constexpr Scene<void()> Friends{"ui/controllers/friends/FriendsMainCtrl"};
namespace chat {
enum Channel { World = 1, Guild = 2, Private = 3, AllServers = 4 };
}
// A private chat has a partner: {pid, sid, name, logo, lvl}.
inline constexpr Dialog<void(int channel, Value partner)> Chat{"ui/controllers/chat/ChatMainCtrl"};

// ---- Activities ----
inline constexpr Scene<void(std::string kind)> Activities{"ui/controllers/activity/ActivityCtrl"};
inline constexpr Dialog<void(Value gifts)> SevenDays{"ui/controllers/activity/content/SevenDayLoginCtrl"};
inline constexpr Dialog<void()> BeginnersCarnival{"ui/controllers/carnival/CarnivalPageCtrl"};
inline constexpr Dialog<void()> TaskRewards{"ui/controllers/rewards/RewardListCtrl"};
inline constexpr Dialog<void(Value item)> CouponDetail{"ui/controllers/activity/content/CouponDetailCtrl"};
inline constexpr Dialog<void(Value item)> EventItemDetail{
    "ui/controllers/activity/content/worldBossActivity/ExchangeItemDetailCtrl"};

}  // namespace club
