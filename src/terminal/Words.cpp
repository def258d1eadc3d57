#include "terminal/Words.h"

#include <algorithm>
#include <cctype>
#include <string_view>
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
    {"FormationPageCtrl", "line-up"},
    {"FormationSelectTeamPageCtrl", "choose a team"},
    {"HomeMainCtrl", "home"},
    {"LoginCtrl", "welcome"},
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
    {"btnBall", "menu"},
    {"btnContinue", "go on"},
    {"btnMore", "menu"},
    {"btnStrength", "energy"},
    {"btnTeamLogo", "profile"},
    {"comfirm", "confirm"},
    {"dismissButton", "go on"},
    {"expNum", "experience"},
    {"homeInfoView", "info bar"},
    {"leftSwitchBtn", "previous"},
    {"mask", "go on"},
    {"moveArea", ""},
    {"playerLevel", "level"},
    {"powerText", "power"},
    {"rightSwitchBtn", "next"},
    {"scrollView", ""},
    {"strength", "energy"},
    {"txtGold", "money"},
    {"txtStrength", "energy"},

    // Login
    {"bO", "cheats"},
    {"btnClear", "clear data"},
    {"clearDataButton", "clear data"},
    {"touchArea", "play"},

    {"viewBtn", "read"},

    // Home
    {"homeFirstTeamView", "first team"},
    {"startButtonsBg", ""},
    {"arenaBoxView", "arena"},
    {"ladderBoxView", "ladder"},
    {"leagueBoxView", "league"},
    {"questBoxView", "story"},
    {"trainBoxView", "training"},

    // The story
    {"challengeNum", "tries"},
    {"chapterScrollerView", "stages"},
    {"stageNum", ""},
    {"normalConditionGroup", "stars for"},
    {"starNum", "stars"},
    {"strengthNum", "costs energy"},
    {"sweepArea", "rush"},
    {"sweepCuponNumText", "tickets"},
    {"sweepOnce", "once"},
    {"sweepRepeatedly", "several times"},

    // Crest and kits
    {"crests/random", "the drawn one"},
    {"btnRandom", "draw another"},
    {"menu/mask", "pattern"},
    {"menu/board", "shape"},

    // Line-ups
    {"automaticBtn", "choose the best"},
    {"candidateSwitchBtn", "wide list"},
    {"courtArea", "starters"},
    {"downFlagText", "out of place"},
    {"switchCoupleBtn", "show partners"},
    {"switchInfoBtn", "show levels"},
    {"teamOne", "team 1"},
    {"teamTwo", "team 2"},
    {"teamThree", "team 3"},

    // Settings
    {"btnSoundSave", "save"},
    {"btnSwitch", "on or off"},
    {"progressText", ""},
    {"shareToggle", "sharing"},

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
    {"FightMenu", "skip the scene"},
    {"FightMenu/playerName", "on the ball"},
    {"foulDataView", "fouls"},
    {"fade", ""},
    {"manualOperatePanel", "your choice"},
    {"qv", ""},
    {"halfData", "half time"},
    {"homeNewScore", ""},
    {"interceptDataView", "interceptions"},
    {"left", ""},
    {"matchBreak", ""},
    {"matchDataView", ""},
    {"noteMenu", "menu bar"},
    {"number", ""},
    {"passDataView", "passes"},
    {"playerGoal", "goal"},
    {"playerShootPanel", "shot"},
    {"preMatch", ""},
    {"rate", ""},
    {"rateNum", "goes in by"},
    {"right", ""},
    {"scoreBarGoal", "goal"},
    {"settlementSystem", ""},
    {"shootDataView", "shots"},
    {"skip", "skip the match"},
    {"skipBeginningOff", "always show this"},
    {"skipBeginningOn", "skip this from now on"},
    {"skipButton", "go on"},
    {"skipOpening", "skip the opening"},
    {"state", "how they are"},
    {"stealDataView", "tackles"},
    {"teamMatchPanel", ""},
};

// Pictures that tell something by being there
constexpr Word signs[] = {
    {"addFlag", "nobody"},    {"bgSelected", "(chosen)"},
    {"draw", "A draw."},      {"lose", "You have lost."},
    {"mark", "(chosen)"},     {"options/mark", ""},
    {"pieceSign", "a piece"}, {"selectEffect", "(chosen)"},
    {"Star1", "*"},           {"Star2", "*"},
    {"Star3", "*"},           {"win", "You have won!"},
};

// What is drawn on the pitch of a match, and what the page tells already
constexpr std::string_view leftOut[] = {"athleteLabels", "pitchMarks",   "scrollerPointGroup", "isOpenTxt",
                                        "teamScore",     "homePreScore", "awayPreScore"};

// What kind of an object it is, nobody needs to know.
constexpr std::string_view kinds[] = {
    "btn",   "button", "view", "box", "obj",    "item", "txt",  "text",   "num",     "area",     "group",
    "board", "panel",  "page", "dyn", "parent", "ctrl", "main", "dialog", "content", "scroller", "animator"};
// Alone, these say nothing.
constexpr std::string_view vague[] = {"", "click", "enter", "icon", "touch", "mask", "touch mask"};

const Word* find(const auto& words, const Node& node) {
  const std::string inside = (node.parent() ? node.parent()->name : "") + '/' + node.name;
  const Word* found = nullptr;
  for (const Word& word : words)
    if (word.object == inside || (word.object == node.name && !found)) found = &word;
  return found;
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

}  // namespace

std::string wordsOf(const Node& node) {
  if (const Word* known = find(table, node)) return std::string(known->words);
  const std::string own = spoken(node.name);
  return std::ranges::count(vague, own) ? "" : own;
}

std::string nameOf(const Node& node) {
  const std::string own = wordsOf(node);
  return own.empty() && node.parent() ? nameOf(*node.parent()) : own;
}

std::string signOf(const Node& node) {
  const Word* sign = find(signs, node);
  return sign ? std::string(sign->words) : "";
}

bool isItsName(const Node& text) { return text.name == "name" || wordsOf(text).ends_with(" name"); }

bool isLeftOut(const Node& node) { return std::ranges::count(leftOut, node.name) > 0; }

// ---- Texts ----

std::string plain(const std::string& text) {
  std::string words;
  bool isMarkup = false;
  for (const char c : text) {
    isMarkup |= c == '<';
    if (!isMarkup) words += c == '\n' ? ' ' : c;
    isMarkup &= c != '>';
  }
  return trim(words);
}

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
