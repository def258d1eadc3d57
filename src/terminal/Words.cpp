#include "terminal/Words.h"

#include <algorithm>
#include <cctype>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "libs/Text.h"

namespace club::terminal {
namespace {

// ---- The table ----

struct Word {
  std::string_view object, words;
};

// By the names of objects, or those of an object and what it lies in. "" says nothing, so that what lies
// around it speaks for it.
constexpr Word table[] = {
    // Screens and dialogs
    {"AccountView", "sign in"},
    {"CalendarBoard", "daily reward"},
    {"contactQXTCtrl", "write to us"},
    {"FormationKeyPlayer", "key players"},
    {"FormationPageCtrl", "line-up"},
    {"FormationSelectTeamPageCtrl", "choose a team"},
    {"FormationTactics", "tactics"},
    {"GeneralBox", "message"},
    {"HomeMainCtrl", "home"},
    {"LoginCtrl", "welcome"},
    {"MatchFormationPage", "line-up"},
    {"QuestPageCtrl", "story"},
    {"QuestRewardCtrl", "reward"},
    {"QuestRewards", "reward"},
    {"SelectChapterCtrl", "chapters"},
    {"StartGame", "play"},
    {"StartGameMainCtrl", "play"},
    {"TeamLogoCreateCtrl", "your crest"},
    {"TeamLogoModifyCtrl", "your crest"},
    {"TeamNameCtrl", "the name of your club"},
    {"TeamUniformCtrl", "your kits"},
    {"TeamUniformModifyCtrl", "your kits"},
    // The speakers of the tutorial: the screen below keeps its title.
    {"C1", ""},
    {"C3", ""},
    {"S1", ""},
    {"S22", ""},
    {"S23", ""},

    // What many screens share
    {"addNumText", ""},
    {"awayName", "visitors"},
    {"btnBall", "menu"},
    {"btnClick", "details"},
    {"btnContinue", "go on"},
    {"btnItem", "items"},
    {"btnMore", "menu"},
    {"btnStrength", "energy"},
    {"btnTeamLogo", "profile"},
    {"comfirm", "confirm"},
    {"continueBtn", "go on"},
    {"dismissButton", "go on"},
    {"expNum", "experience"},
    {"homeInfoView", "info bar"},
    {"homeName", "home"},  // both sides of a match keep their order
    {"ImgShadow", ""},
    {"item", "details"},
    {"itemList", "items"},
    {"leftSwitchBtn", "previous"},
    {"mask", "go on"},
    {"moveArea", ""},
    {"nameInput", "name"},
    {"playerLevel", "level"},
    {"powerText", "power"},
    {"rightSwitchBtn", "next"},
    {"scrollView", ""},
    {"strength", "energy"},
    {"txtGold", "money"},
    {"txtStrength", "energy"},

    // Managers, friends and the chat
    {"btnGacha", "draw"},
    {"inputField", "message"},
    {"logoClickArea", "profile"},
    {"matchRecord", "matches"},
    {"selectGlobalBtn", "all servers"},
    {"selectGuildBtn", "association"},
    {"selectPlayerBtn", "private"},
    {"selectWorldBtn", "this server"},

    // Login
    {"account", "account"},
    {"agreeBtn", "agree"},
    {"bO", "cheats"},
    {"btnClear", "clear data"},
    {"clearDataButton", "clear data"},
    {"contactUsBtn", "write to us"},
    {"dataBindBtn", "link this account"},
    {"dataTransferBtn", "move to another phone"},
    {"faqBtn", "questions and answers"},
    {"password", "password"},
    {"roleName", "your name"},
    {"touchArea", "play"},

    {"viewBtn", "read"},

    // Rising a level
    {"aftCount", "cards now"},
    {"aftSp", "energy now"},
    {"befCount", "cards before"},
    {"befSp", "energy before"},
    {"UserLevelUp", "level up"},
    {"UserLevelUp/content", "level"},
    {"UserLevelUp/shadow", "go on"},

    // Home
    {"activationCode", "gift code"},
    {"arenaBoxView", "arena"},
    {"businessMark", "who we are"},
    {"contactUs", "write to us"},
    {"homeFirstTeamView", "first team"},
    {"inputArea", "code"},
    {"ladderBoxView", "ladder"},
    {"leagueBoxView", "league"},
    {"moneyLaw", "rules for payments"},
    {"questBoxView", "story"},
    {"startButtonsBg", ""},
    {"trainBoxView", "training"},
    {"videoReplay", "replays"},

    // The story
    {"challengeNum", "tries"},
    {"chapterScrollerView", "stages"},
    {"normalConditionGroup", "stars for"},
    {"playbackBtn", "hear its story again"},
    {"stageNum", ""},
    {"starNum", "stars"},
    {"strengthNum", "costs energy"},
    {"sweepArea", "rush"},
    {"sweepCuponNumText", "tickets"},
    {"sweepOnce", "once"},
    {"sweepRepeatedly", "several times"},

    // The league
    {"assistBtn", "best at preparing goals"},
    {"clickArea", "go on"},
    {"group1", "sponsor"},
    {"group2", "sponsor"},
    {"LeagueBuyChallengeTimesCtrl", "more matches"},
    {"LeagueMainPageCtrl", "league"},
    {"LeagueSponsorPageCtrl", "league"},
    {"leftBtn", "next page"},
    {"needTime", ""},
    {"rankBtn", "all clubs"},
    {"rewardBtn", "collect"},
    {"rightBtn", "previous page"},
    {"scoreBtn", "table"},
    {"seasonInfoBtn", "the season"},
    {"shootBtn", "best scorers"},
    {"touchMask", "go on"},

    // Special events and the power target
    {"check", ""},
    {"commonSweep", ""},
    {"editBtn", "line-up"},
    {"formationBtn", "line-up"},
    {"recordBtn", "who has won"},
    {"SpecialEventsDifficultyCtrl", "special event"},
    {"SpecialEventsFormationCtrl", "line-up"},
    {"SpecialEventsMainCtrl", "special events"},
    {"SpecialEventsRecordCtrl", "who has won"},
    {"TimeLimitChallengeCtrl", "power target"},
    {"vipSweep", ""},

    // A card
    {"btnAdvance", "advance"},
    {"btnComposite", "make one"},
    {"btnInstruction", "more about him"},
    {"btnLevelUp", "raise the level"},
    {"btnOnekey", "wear all"},
    {"btnPaster", "stickers"},
    {"btnQuestion", "about this"},
    {"btnStrengthin", "strengthen"},
    {"btnSub", "fewer"},
    {"btnTransfer", "transfer market"},
    {"btnUnload", "take all off"},
    {"CardDetailMainCtrl", "a player"},
    {"checkGroup/brief", "who he is"},
    {"checkGroup/source", "where he comes from"},
    {"clickButton", "close"},
    {"equipsMap", "equipment"},
    {"linesMap", ""},
    {"menu/ascend", "rebirth"},
    {"menu/base", "the player"},
    {"menu/chemical", "chemistry"},
    {"menu/medal", "badges"},
    {"menu/train", "training"},
    {"plusObj", "choose a second one"},
    {"RebornPlayerChooseCtrl", "who is spent?"},
    {"skillsMap", "skills"},
    {"trainIntellect", "train several times"},

    // The ladder and the rankings
    {"LadderCanvas/btnReceive", "collect the honour"},
    {"btnChangeRivals", "other rivals"},
    {"btnRecords", "last matches"},
    {"btnSetHome", "grass and weather"},
    {"btnRenew", "bring others"},
    {"figure", ""},
    {"ownLine", "you"},
    {"ownRow", "your row"},
    {"RankMainCtrl", "rankings"},
    {"servers/allServer", "all servers"},
    {"servers/selfServer", "this server"},

    // Letters and mail
    {"ActivityPlayerLetterDetailCtrl", "letter"},
    {"haveReply", "answered"},
    {"MailDetailCtrl", "mail"},
    {"MailListCtrl", "mail"},
    {"noReply", "not answered"},
    {"PlayerLetterCtrl", "letters"},
    {"PlayerLetterDetailCtrl", "letter"},
    {"replyBtn", "answer"},

    // The transfer market
    {"btnPlayerSet", "whom the scouts can bring"},
    {"cardIDTxt", "asked for in"},
    {"freeRefreshTimesText", ""},
    {"paidRefreshTimesText", ""},
    {"TransferMarketCtrl", "transfer market"},

    // Associations
    {"acceptance/btnLeft", "by approval"},
    {"acceptance/btnRight", "free to join"},
    {"allContribute", "contributed"},
    {"answer/btnCancel", "turn him away"},
    {"answer/btnComfirm", "let him in"},
    {"btnArrow", "more or less room"},
    {"btnChangeName", "change the name"},
    {"btnComfirm", "confirm"},
    {"btnCreate", "found one"},
    {"btnDiamondSign", "sign in for diamonds"},
    {"btnEntry", "play them"},
    {"btnGuild", "association"},
    {"btnGuildSetting", "settings"},
    {"btnMoneySign", "sign in for money"},
    {"btnQuit", "leave"},
    {"btnRequest", "applications"},
    {"buttonsArea/btnDown", "demote"},
    {"buttonsArea/btnOut", "expel"},
    {"buttonsArea/btnUp", "promote"},
    {"GuildChallengeCtrl", "challenge"},
    {"GuildChallengeEnterCtrl", "challenge"},
    {"GuildCreate", "found an association"},
    {"GuildHomeCtrl", "association"},
    {"GuildInvatationBoard", "invitations"},
    {"GuildJoinCtrl", "find an association"},
    {"GuildLogCtrl", "log of the association"},
    {"GuildLogoChoice", "choose a logo"},
    {"GuildQuitDialog", "leave the association"},
    {"GuildRankingCtrl", "associations by rank"},
    {"GuildRequest", "applications"},
    {"GuildSetting", "settings of the association"},
    {"GuildSignInCtrl", "sign in"},
    {"btnDesc", "rules"},
    {"btnMyData", "last wars"},
    {"GuildBuffStore", "buffs"},
    {"GuildDataShow", "the war so far"},
    {"GuildWarAttack/btnArrow", "to the defence"},
    {"GuildWarAttack/btnDetail", "who can attack"},
    {"GuildWarAttackCtrl", "attack"},
    {"GuildWarDefence/btnArrow", "to the attack"},
    {"GuildWarDefenceCtrl", "defence"},
    {"GuildWarDesc", "rules of the war"},
    {"GuildWarDescBoard", "rules of the war"},
    {"GuildWarEnroll/btnSign", "sign-up"},
    {"GuildWarEnrollCtrl", "association war"},
    {"GuildWarGuardDetail", "who guards it"},
    {"GuildWarMyData", "last wars"},
    {"GuildWarRoundSettlement", "the last round"},
    {"GuildWarSettlement", "the war is over"},
    {"invitation/btnLeft", "invite nobody"},
    {"invitation/btnRight", "invite newcomers"},
    {"menu/diff1", "difficulty 1"},
    {"menu/diff2", "difficulty 2"},
    {"menu/diff3", "difficulty 3"},
    {"menu/diff4", "difficulty 4"},
    {"menu/diff5", "difficulty 5"},
    {"menu/diff6", "difficulty 6"},
    {"menu/diff7", "difficulty 7"},
    {"minPlayerLvl", "from level"},
    {"menu/playDesc", "how to play"},
    {"noticeInput", "notice"},
    {"OurPartSeatsDetail", "post"},
    {"panel/btnSetting", "manage the members"},
    {"searchInput", "name"},
    {"signNum", "signed in"},
    {"signNumber", "needs"},
    {"threeContribute", "in three days"},
    {"SelfDetailBattle", "who can attack"},
    {"tabs/guildWar", "all matches"},
    {"tabs/guildWarRank", "ranking"},
    {"tabs/myWar", "our matches"},

    // Honours
    {"btnEffort", "managers by effort"},
    {"btnTrophies", "trophies"},
    {"EffortBoardCtrl", "managers by effort"},
    {"HonorPalaceCtrl", "honours"},
    {"LittleGame", "training"},
    {"ShowAll", "all"},
    {"tabs/lobby", "matches"},
    {"menu/flow", "how a war goes"},
    {"menu/selfReward", "your rewards"},
    {"tabs/Main", "the story"},
    {"TrophyRoomCtrl", "trophies"},

    // The training base
    {"BrainTrainingCtrl", "quiz"},
    {"stealPanel/btnLeft", "left"},
    {"stealPanel/btnRight", "right"},
    {"buttonGroup/button", "kick"},
    {"chanceGroup", ""},
    {"clickNum", "taps"},
    {"contentTrans", ""},
    {"theoryObj/extraInfo", ""},
    {"hud", ""},
    {"PlayerChoose", "who shall train?"},
    {"PlayerChoose/scroll", "players"},
    {"PlayerChoose/sweep", "learn without a drill"},
    {"PlayerChoose/train", "start the drill"},
    {"remainingTimes", "drills left"},
    {"contentTrans/steal", "tackling"},
    {"theory", "quiz"},
    {"theoryObj", ""},
    {"stealView", ""},
    {"timer", "time"},
    {"TrainCtrl", "training"},
    {"TrainingResult", "what he has learned"},
    {"TrainingRules", "rules"},
    {"trainPlayerFrame", "chosen"},
    {"TrainRankCtrl", "who trains best"},
    {"TrainSceneCtrl", "training"},

    // The store
    {"cancleBtn", "cancel"},
    {"ChargeAndVIP", "recharge"},
    {"ChargeAndVIPCtrl", "recharge"},
    {"chargeContent", "diamonds"},
    {"full18Btn", "buy, of age"},
    {"GiftBoxPopBoard", "gift box"},
    {"honorStore", "honour store"},
    {"lawBtn", "how the law protects you"},
    {"menuScript", "pages"},
    {"menuScript/item", "goods"},
    {"menuScript/pasterPiece", "stickers for pieces"},
    {"menuScript/playerPiece", "players for pieces"},
    {"notFull18Btn", "buy, under age"},
    {"priceBtn", "buy"},
    {"vipContent", ""},
    {"VIPTip", "a new VIP level"},
    {"vipNextBtn", "next level"},
    {"vipPages", "what it brings"},
    {"vipPrevBtn", "level before"},

    // The store's draws and its agent
    {"againBtn", "recruit ten more"},
    {"aid", "players on offer"},
    {"alarmTxt", "next free one in"},
    {"allBtn", "choose all"},
    {"btnExchangePlayer1", "first to offer"},
    {"btnExchangePlayer2", "second to offer"},
    {"btnLabel", ""},
    {"btnTick", "choose"},
    {"btnTarget", "whom you want"},
    {"buyOne", "recruit one"},
    {"buyOne/price", ""},
    {"buyTen", "recruit ten"},
    {"buyTen/price", ""},
    {"cardLibraryBtn", "who can come"},
    {"exchangeCount", "times left"},
    {"fingerTest", "kick the ball"},
    {"gachaAnimator", ""},
    {"GachaDetail", "who can come"},
    {"gachaMenuGroup", ""},
    {"GachaMainCtrl", "recruitment"},
    {"GachaPage", "recruitment"},
    {"GachaTen", "recruited"},
    {"GiftBoxPage", "on offer"},
    {"LeadIntoAid", "on offer"},
    {"menuGroup/gacha", "gift boxes"},
    {"menuGroup/giftBox", "recruit players"},
    {"menuGroup/item", "items"},
    {"oneTicketCount", "tickets for one"},
    {"refreshCount", "times left"},
    {"rollManager", ""},
    {"scrollToNext", "further ones"},
    {"scrollToPrev", "earlier ones"},
    {"skipBtn", "skip"},
    {"StoreCtrl", "store"},
    {"tenTicketCount", "tickets for ten"},

    // Crest and kits
    {"btnRandom", "draw another"},
    {"color", "colours"},
    {"crests/random", "the drawn one"},
    {"menu/border", "border"},
    {"menu/icon", "emblem"},
    {"menu/mask", "pattern"},
    {"menu/ribbon", "ribbon"},

    // Escorts
    {"bargainBtn", "bargain for another sponsor"},
    {"bestBtn", "sign the best one"},
    {"acceptBtn", "guard this tour"},
    {"acceptProtection", "guarded"},
    {"bestTxt", ""},
    {"challengeTimeTxt", ""},
    {"descBtn", "rules"},
    {"inviteAllBtn", "ask everyone"},
    {"inviteBestBtn", "ask all who are stronger"},
    {"inviteRecordBtn", "who asks for a guard"},
    {"isEnemy", "marked"},
    {"matchRecordBtn", "journal"},
    {"normalTxt", "raids left"},
    {"Transport/refreshBtn", "another map"},
    {"robberyBtn", "raid"},
    {"settingBtn", "grass and weather"},
    {"skyRect", "tours of others"},
    {"specialTxt", "for its special reward"},
    {"sponsorListRect", "sponsors"},
    {"TransportDetailResult", "a tour of another club"},
    {"TransportDetailResult/normal", "reward"},
    {"TransportDetailResult/special", "special reward"},
    {"TransportDetailResult/tip", "what a raid takes"},
    {"TransportInvitation", "who shall guard your tour?"},
    {"TransportInviteHistory", "who asks for a guard"},
    {"TransportJournal", "journal"},
    {"TransportMainCtrl", "sponsor tours"},
    {"TransportMatchDetailBoard", "raid"},
    {"TransportRuleCtrl", "rules"},
    {"tipNormal", "of the reward"},
    {"tipSpecial", "of the special reward"},
    {"handBtn", "play the next match"},
    {"haveProtection", "guard"},
    {"menuGroup/match", "raids"},
    {"menuGroup/protect", "guarded tours"},
    {"menuGroup/sign", "marked clubs"},

    // The peak series
    {"btnSweep", "rush"},
    {"dPurchaseBtn", "buy a box"},
    {"everyTaskBtn", "daily tasks"},
    {"fireBtn", ""},
    {"formationView", "teams"},
    {"lockBtn", ""},
    {"pdPurchaseBtn", "exchange for boxes"},
    {"PeakChallengeBoard/refreshBtn", "other opponents"},
    {"PeakChallengeBoard", "opponents"},
    {"PeakEveryTask", "daily tasks"},
    {"PeakHistoryBoard", "history"},
    {"PeakMainCtrl", "final duel"},
    {"PeakRankMainCtrl", "standings"},
    {"PeakResultBoard", "series"},
    {"PeakRuleCtrl", "rules"},
    {"PeakStore/refreshBtn", "other offers"},
    {"PeakStore", "duel store"},
    {"PeakShopRefreshDialog/refreshBtn", "other offers"},
    {"sweepBtn", "rush the next match"},
    {"tabs/challenge", "games"},
    {"tabs/win", "wins"},
    {"txtPp", "peak points"},
    {"toggleBtn", ""},

    // Activities
    {"BrennorBoard", ""},
    {"btnBuyBottom", ""},
    {"btnBuyTop", ""},
    {"btnDiscountStore", "spend coupons"},
    {"btnMoreIndiana", ""},
    {"btnOne", "explore once"},
    {"btnOneIndiana", ""},
    {"btnStartWheel", "turn the wheel"},
    {"btnTen", "explore ten times"},
    {"cardClickArea", "details"},
    {"checkInfoBtn", "read"},
    {"CumulativeConsumeBoard", ""},
    {"enableObj", "open it"},
    {"ExploreBoard", ""},
    {"freeDrawBtn", ""},
    {"goPayBtn", "recharge"},
    {"goToBtn", "go there"},
    {"GrowthPlanBoard/goPayBtn", ""},
    {"lockObj", "what is in it"},
    {"LotteryBetting", "your bet"},
    {"LotteryBoard", ""},
    {"LuckyWheelBoard", ""},
    {"LuckyWheelExBoard", ""},
    {"minusBtn", "less"},
    {"moreBuyCost", ""},
    {"NewYearExchangeBoard", ""},
    {"oneBuyCost", ""},
    {"onePrice", ""},
    {"openCount", "drawn"},
    {"pointScroll", "chests"},
    {"prizedButton", "collect"},
    {"showBox", "details"},
    {"showRemainTime", "the draw is in"},
    {"tenPrice", ""},
    {"totalSign", "days signed"},
    {"WorldBossActivityBoard", ""},

    // Tasks, and what is on for new managers
    {"btnDisable", "what it brings"},
    {"btnEnable", "claim"},
    {"btnOperate", ""},
    {"btnReceive", ""},
    {"CarnivalBoard", "carnival"},
    {"CarnivalPageCtrl", "carnival"},
    {"detailScroll", "tasks"},
    {"getObj", ""},
    {"labelRect", "days"},
    {"progressScroll", "for all that was done"},
    {"RewardListCtrl", "tasks"},
    {"SevenDayLoginCtrl", "seven days of gifts"},
    {"taskButtonGroup/main", "the whole game"},

    // The grounds
    {"btnComplete", "finish at once"},
    {"btnCourt", "grounds"},
    {"btnPlayer", "whom they can bring"},
    {"BuildingLevelUp", "building"},
    {"CourtMainCtrl", "grounds"},
    {"levelUpCost", "price"},

    // The arena
    {"allotTime", "draw in"},
    {"ArenaAllotTeamCtrl", "the draw"},
    {"ArenaMainCtrl", "arena"},
    {"arenaName", ""},
    {"ArenaRankMainCtrl", "rankings"},
    {"ArenaScheduleCtrl", "arena"},
    {"ArenaScheduleListCtrl", "all matches"},
    {"ArenaStoreCtrl", "what medals buy"},
    {"barArea", "what each place wins"},
    {"blackGoldText", "black gold medals"},
    {"btnCheck", "this club"},
    {"btnCourtTechnology", "pitch and weather"},
    {"btnMyFormation", "your line-up"},
    {"btnOtherFormation", "the other line-up"},
    {"btnRecieve", "claim"},
    {"btnSchedule", "all matches"},
    {"btnStage", "more"},
    {"btnState", ""},
    {"btnStories", "stories"},
    {"flat", "drawn"},
    {"goldText", "gold medals"},
    {"gWin", "difference"},
    {"HonorCtrl", "honours"},
    {"menuScript/knockout", "tree"},
    {"menuScript/matches", "knockout"},
    {"PersonSchedule", "your matches"},
    {"platinaText", "platinum medals"},
    {"silverText", "silver medals"},
    {"types/server", "this server"},
    {"types/world", "all servers"},
    {"visitName", "visitors"},

    // Line-ups
    {"automaticBtn", "choose the best"},
    {"btnEdit", "edit"},
    {"candidateBox", "others"},
    {"candidates", ""},
    {"candidateSwitchBtn", "wide list"},
    {"category1", "3 at the back"},
    {"category2", "4 at the back"},
    {"category3", "5 at the back"},
    {"category4", "1 in front"},
    {"category5", "2 in front"},
    {"category6", "3 in front"},
    {"courtArea", "starters"},
    {"downFlagText", "out of place"},
    {"formationNumberName", ""},
    {"radioBox", ""},
    {"rightBtnGroup", ""},
    {"setDefaultFormationBtn", "let this team play"},
    {"sortBtn", "by"},
    {"switchCoupleBtn", "show partners"},
    {"switchFormationGroup", "team"},
    {"switchInfoBtn", "show levels"},
    {"teamOne", "team 1"},
    {"teamThree", "team 3"},
    {"teamTwo", "team 2"},
    {"txtNumberName", ""},

    // Tactics
    {"attackEmphasis", "focus, from wings to centre"},
    {"attackEmphasisDetail", "wings: left, both or right"},
    {"AttackEmphasisDetailHelperBtn", "about the focus"},
    {"attackMentality", "mentality, from careful to bold"},
    {"AttackMentalityHelperBtn", "about the mentality"},
    {"attackRhythm", "tempo, from patient to fast"},
    {"AttackRhythmHelperBtn", "about the tempo"},
    {"defenseMentality", "defence, from deep to pressing"},
    {"DefenseStrategyHelperBtn", "about the defence"},
    {"passTactic", "passing, from short to long"},
    {"passTacticHelperBtn", "about passing"},
    {"sideGuardTactic_left1", "left back goes forward"},
    {"sideGuardTactic_left2", "left back stays"},
    {"sideGuardTactic_right1", "right back goes forward"},
    {"sideGuardTactic_right2", "right back stays"},
    {"sideMidFieldTactic_left1", "left midfielder goes forward"},
    {"sideMidFieldTactic_left2", "left midfielder stays"},
    {"sideMidFieldTactic_right1", "right midfielder goes forward"},
    {"sideMidFieldTactic_right2", "right midfielder stays"},
    {"sideTactic_left1", "left forward runs wide"},
    {"sideTactic_left2", "left forward cuts inside"},
    {"sideTactic_right1", "right forward runs wide"},
    {"sideTactic_right2", "right forward cuts inside"},

    // Cards, the bag, stickers and medals
    {"btnAppend", "put one on"},
    {"btnAutoSplit", "split many"},
    {"btnBenedictionReplace", "another blessing"},
    {"btnBenedictionUpgrade", "bless"},
    {"btnNation", "nation"},
    {"btnPieceComposite", "combine"},
    {"btnPlayerLimit", "more places"},
    {"btnSkillCancel", "choose none"},
    {"btnSkillConfirm", "choose these"},
    {"CardIndexCtrl", "album"},
    {"ItemListMainCtrl", "bag"},
    {"itemListSortView", "order"},
    {"itemListSortView/kind", "by kind"},
    {"MedalListCtrl", "badges"},
    {"menu/baseDesc", "about badges"},
    {"menu/breakDesc", "broken badges"},
    {"menu/qualityDesc", "grades"},
    {"menuButtonGroup/equip", "equipment"},
    {"menuButtonGroup/equipPiece", "pieces of equipment"},
    {"menuButtonGroup/list", "look"},
    {"menuButtonGroup/paster", "stickers"},
    {"menuButtonGroup/piece", "fragments"},
    {"multiUseBtn", "open all"},
    {"PlayerListMainCtrl", "players"},
    {"sortMenuView", "order"},
    {"sortMenuView/default", "as they play"},
    {"sortMenuView/obtained", "newest"},

    // Settings
    {"btnSetTeamAwayShirt", "change the away kit"},
    {"btnSetTeamHomeShirt", "change the home kit"},
    {"btnSetTeamLogo", "change the crest"},
    {"btnSetTeamName", "change the name"},
    {"btnSoundSave", "save"},
    {"btnSwitch", "on or off"},
    {"btnVoicePacks", "voices"},
    {"leftPageBtn", "previous page"},
    {"progressText", ""},
    {"qualitySlider", "picture quality"},
    {"rightPageBtn", "next page"},
    {"shareToggle", "sharing"},
    {"slider", "volume"},
    {"specialBtn", "special club sets"},

    // A match
    {"alreadyChange", "substitutions"},
    {"auto", "play by itself"},
    {"awayNewScore", ""},
    {"btnRecord", "go on"},
    {"change", "substitute"},
    {"coachNarrate", ""},
    {"coachShout", ""},
    {"controlDataView", "possession"},
    {"cornerDataView", "corners"},
    {"countdownTime", "seconds left"},
    {"deployedPanel", "new orders"},
    {"fadeDialog", ""},
    {"FightMenu", "skip the scene"},
    {"FightMenu/playerName", "on the ball"},
    {"foulDataView", "fouls"},
    {"halfData", "half time"},
    {"homeNewScore", ""},
    {"interceptDataView", "interceptions"},
    {"left", ""},
    {"leftPanel", "ours"},
    {"manualOperatePanel", "your choice"},
    {"matchBreak", ""},
    {"matchDataView", ""},
    {"noteMenu", "menu bar"},
    {"number", ""},
    {"options", ""},
    {"passDataView", "passes"},
    {"playerGoal", "goal"},
    {"playerShootPanel", "shot"},
    {"preMatch", ""},
    {"qvBoard", ""},
    {"rate", ""},
    {"rateNum", "chance"},
    {"relativeRateNum", "better by"},
    {"right", ""},
    {"rightPanel", "theirs"},
    {"scoreBarGoal", "goal"},
    {"settlementSystem", ""},
    {"shootDataView", "shots"},
    {"skip", "skip the match"},
    {"skipBeginningOff", "always show this"},
    {"skipBeginningOn", "skip this from now on"},
    {"skipButton", "go on"},
    {"SkipMatch", ""},
    {"skipOpening", "skip the opening"},
    {"state", "how they are"},
    {"statePanel/mask", "close"},
    {"stealDataView", "tackles"},
    {"teamMatchPanel", ""},
    {"valueText", ""},
};

// Pictures that tell something by being there
constexpr Word signs[] = {
    {"btnOperate/finishObj", "claim"},
    {"btnOperate/unlockObj", "go there"},
    {"getObj", "(collected)"},
    {"getRewardObj", "(collected)"},
    {"addFlag", "nobody"},
    {"bought", "(yours)"},
    {"disableBtn", "(sold out)"},
    {"purchased", "(sold out)"},
    {"freeTxtGO", "free"},
    {"buyOne/item", "ticket"},
    {"buyTen/item", "ticket"},
    {"recommend", "(recommended)"},
    {"timeLimit", "(for a short time)"},
    {"answered", "(answered)"},
    {"bgSelected", "(chosen)"},
    {"draw", "A draw."},
    {"finish", "(reached)"},
    {"finishIcon", "(collected)"},
    {"lose", "You have lost."},
    {"mark", "(chosen)"},
    {"num1", "No. 1"},
    {"num2", "No. 2"},
    {"num3", "No. 3"},
    {"options/mark", ""},
    {"pieceSign", "a piece"},
    {"selectEffect", "(chosen)"},
    {"selectBorder", "(chosen)"},
    {"selected", "(chosen)"},
    {"startSign", "(starts)"},
    {"benchSign", "(on the bench)"},
    {"sell", "(for sale)"},
    {"captureMark", "(captured)"},
    {"OurPartSeatsDetail/empty", "nobody"},
    {"OurPartSeatsDetail/finished", "(captured)"},
    {"now", "(now)"},
    {"today", "(today)"},
    {"own", "(collected)"},
    {"Star1", "*"},
    {"Star2", "*"},
    {"Star3", "*"},
    {"win", "You have won!"},
    {"tabs/win", ""},
    {"focus", "(on offer)"},
    {"you", "(you)"},
    {"winSymbol", "won"},
    {"drawSymbol", "drawn"},
    {"loseSymbol", "lost"},
    {"sold", "sold"},
    {"sameRank", "same rank"},
    {"videoExpiredSymbol", "can't be watched any more"},
    // Bets
    {"result1", "on a win"},
    {"result2", "on a draw"},
    {"result3", "on a defeat"},
    {"status1", "(open)"},
    {"status2", "(won)"},
    {"status3", "(collected)"},
    {"status4", "(lost)"},
    {"freeMark", "free"},
    // The arena
    {"bar1/win", "(through)"},
    {"bar2/win", "(through)"},
    {"beRecieved", "(collected)"},
    {"championBadge", "Champion"},
    {"isMatchGoonArea", "Waiting for the draw."},
    {"runnerUpBadge", "Runner-up"},
    {"waitProcess", "Waiting for the draw."},
};

// What is seen from above, and what the page tells already
constexpr std::string_view leftOut[] = {
    "athleteLabels", "awayPreScore",       "homePreScore", "isOpenTxt",      "minStage", "pitchMarks",
    "PlayerManager", "scrollerPointGroup", "spectators",   "StadiumManager", "teamScore"};

// What kind of an object it is, nobody needs to know.
constexpr std::string_view kinds[] = {
    "btn",   "button", "view", "box", "obj",    "item", "txt",  "text",   "num",     "area",     "group",
    "board", "panel",  "page", "dyn", "parent", "ctrl", "main", "dialog", "content", "scroller", "animator"};
// Alone, these say nothing.
constexpr std::string_view vague[] = {"", "click", "enter", "icon", "touch", "mask", "touch mask"};

using Index = std::unordered_map<std::string_view, std::string_view>;

template <size_t size>
Index indexed(const Word (&words)[size]) {
  Index index;
  for (const Word& word : words) index.emplace(word.object, word.words);
  return index;
}

const std::string_view* find(const Index& index, const Node& node) {
  if (node.parent())
    if (const auto inside = index.find(node.parent()->name + '/' + node.name); inside != index.end())
      return &inside->second;
  const auto found = index.find(node.name);
  return found == index.end() ? nullptr : &found->second;
}

std::string spoken(std::string_view name) {
  std::vector<std::string> words;
  bool wasCapital = true;
  for (const char c : name) {
    const bool isCapital = std::isupper(static_cast<unsigned char>(c));
    if (words.empty() || (isCapital && !wasCapital)) words.emplace_back();
    if (!std::isdigit(static_cast<unsigned char>(c)))
      words.back() += c == '_' ? ' ' : static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    wasCapital = isCapital;
  }
  std::erase_if(words,
                [](const std::string& word) { return word.empty() || std::ranges::count(kinds, word); });
  return join(words, " ");
}

const std::string_view* wordsInTable(const Node& node) {
  static const Index known = indexed(table);
  return find(known, node);
}

}  // namespace

bool isInTable(const Node& node) { return wordsInTable(node) != nullptr; }

std::string wordsOf(const Node& node) {
  if (const std::string_view* words = wordsInTable(node)) return std::string(*words);
  const std::string own = spoken(node.name);
  return std::ranges::count(vague, own) ? "" : own;
}

std::string nameOf(const Node& node) {
  const std::string own = wordsOf(node);
  return own.empty() && node.parent() ? nameOf(*node.parent()) : own;
}

std::string signOf(const Node& node) {
  static const Index known = indexed(signs);
  const std::string_view* sign = find(known, node);
  return sign ? std::string(*sign) : "";
}

bool isItsName(const Node& text) { return text.name == "name" || wordsOf(text).ends_with(" name"); }

bool isLeftOut(const Node& node) { return std::ranges::count(leftOut, node.name) > 0; }

// ---- Texts ----

std::string plain(const std::string& text) { return trim(join(split(withoutMarkup(text), "\n"), " ")); }

bool isFigure(const std::string& text) {
  int letters = 0, digits = 0;
  for (const char c : text) {
    letters = std::isalpha(static_cast<unsigned char>(c)) ? letters + 1 : 0;
    if (letters > 1) return false;
    digits += std::isdigit(static_cast<unsigned char>(c)) ? 1 : 0;
  }
  return digits > 0;
}

bool isNumber(std::string_view name) {
  return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isdigit(c); });
}

}  // namespace club::terminal
