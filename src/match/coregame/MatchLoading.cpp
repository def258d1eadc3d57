// The loading screen before a match, with the weather, the stadium, the opponent and the kick-off time.
#include <algorithm>

#include "core/Lang.h"
#include "game/club/CrestView.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "match/coregame/Match.h"
#include "tessel/BackKey.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/TypeWriter.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

const std::string folder = "Assets/MorvaneRes/Game/UI/Match/Loading/";

struct Sky {
  const char *weather, *bg, *icon, *time;
};
// One row for each weather in Weather.cpp
constexpr Sky skies[] = {{"SummerSunny", "Sunny", "SunShine", "12:00"},
                         {"SummerNight", "Night", "Night", "19:00"},
                         {"WinterSunny", "Sunny", "SunShine", "12:00"},
                         {"WinterNight", "Night", "Night", "19:00"},
                         {"Rain", "Rain", "Rain", "15:00"},
                         {"Snow", "Snow", "Snow", "15:00"},
                         {"SunShine", "Sunny", "SunShine", "12:00"},
                         {"Wind", "Wind", "Wind", "15:00"},
                         {"Fog", "Fog", "Fog", "15:00"},
                         {"Sand", "Sand", "Sand", "15:00"},
                         {"Heat", "Heat", "Heat", "12:00"}};

struct Grass {
  const char *tech, *name;
};
constexpr Grass commonGrass{"Common", "grass_normal"};
constexpr Grass grasses[] = {commonGrass,
                             {"ArtificialLong", "grass_artificialLong"},
                             {"ArtificialShort", "grass_artificialShort"},
                             {"Mixed", "grass_mixed"},
                             {"NatureLong", "grass_natureLong"},
                             {"NatureShort", "grass_natureShort"}};

constexpr double letterPause = 0.03, linePause = 0.1, readingTime = 3;  // in seconds

std::string grassNameOf(const Value& tech) {
  const auto* grass = std::ranges::find(grasses, tech.text(), &Grass::tech);
  return trans((grass == std::end(grasses) ? commonGrass : *grass).name);
}

std::string textOr(const std::string& text, const std::string& fallback) {
  return text.empty() ? fallback : text;
}

struct MatchLoadingView : View {
  Ui<Image> bg{this, "bg"}, effect{bg, "effect"};
  Ui<Text> tip{this, "tip"};
  Ui<Node> loadingCircle{this, "loadingCircle"};
  Ui<Text> weatherTitle{this, "weatherTitle"};
  Ui<Image> weatherImage{this, "weatherImage"};
  Ui<Text> stadiumTitle{this, "stadiumTitle"}, stadiumName{this, "stadiumName"};
  Ui<Text> opponentTitle{this, "opponentTitle"}, opponentTeamName{this, "opponentTeamName"};
  Ui<Node> opponentTeamLogo{this, "opponentTeamLogo"};
  Ui<CrestView> crest{opponentTeamLogo, "crest"};
  Ui<Text> matchTimeTitle{this, "matchTimeTitle"}, matchTime{this, "matchTime"};
  Ui<Text> grassTitle{this, "grassTitle"}, grassName{this, "grassName"};
  // Replace `matchTimeTitle` and `matchTime` if the page shows the grass.
  Ui<Text> matchTimeTitle2{this, "matchTimeTitle2"}, matchTime2{this, "matchTime2"};

  Task<> load(std::shared_ptr<Match> match) {
    const Sky& sky = *std::ranges::find(skies, match->weather.name, &Sky::weather);
    const MatchInfoModel& info = *match->info;
    bg->sprite = folder + "Bg/Bg_" + sky.bg + ".jpg";
    effect->sprite = folder + "EffectLoading" + sky.bg + ".prefab";
    if (info.getBaseInfo().has("tips")) tip->set(info.getBaseInfo()["tips"]);
    loadingCircle->hide();
    weatherImage->enabled = false;
    opponentTeamLogo->hide();
    co_await (host().options().rendersGraphics ? showLetterByLetter(linesOf(info, sky))
                                               : showAtOnce(linesOf(info, sky)));
    const auto opened = scenes().change(MatchScreen.path, {match}, When::OverSeveralFrames);
    scenes().removeFromBackStack(MatchLoading.path);
    co_await opened;
  }

 private:
  Task<> showLetterByLetter(std::vector<TypeWriterLine> lines) {
    co_await revealLines(std::move(lines), letterPause, linePause);
    loadingCircle->show();
    co_await seconds(readingTime);
  }

  Task<> showAtOnce(std::vector<TypeWriterLine> lines) {
    showAllLines(lines);
    const Deferred<bool> hasRead;
    addPart<VmButton>(*this, "clickArea")->onClick([hasRead] { hasRead.give(true); });
    co_await hasRead;
  }

  static TypeWriterElement element(Node& object, const std::string& content = "") {
    return {object.sharedThis(), content};
  }

  std::vector<TypeWriterLine> linesOf(const MatchInfoModel& info, const Sky& sky) {
    std::vector<TypeWriterLine> result{{element(*weatherTitle, trans("matchLoading_weather")),
                                        element(*weatherImage, folder + "Images/Icon_" + sky.icon + ".png")}};
    if (info.isDemoMatch) return result;

    const Value opponent = info.getOpponentTeamData();
    const std::string ownName = MatchInfoModel::clubAndManagerName(info.getPlayerTeamData());
    crest->initView(opponent["logo"]);
    result.push_back(
        {element(*stadiumTitle, trans("matchLoading_stadium")),
         element(*stadiumName, textOr(info.getStadiumName(), trans("matchLoading_stadium_name", ownName)))});
    result.push_back({element(*opponentTitle, trans("matchLoading_opponent")), element(*opponentTeamLogo),
                      element(*opponentTeamName, MatchInfoModel::clubAndManagerName(opponent))});

    const bool showsGrass = info.usesWeatherAndGrass();
    if (showsGrass)
      result.push_back({element(*grassTitle, trans("grass_title")),
                        element(*grassName, grassNameOf(info.getBaseInfo()["grassTech"]))});
    result.push_back(
        {element(showsGrass ? *matchTimeTitle2 : *matchTimeTitle, trans("matchLoading_time")),
         element(showsGrass ? *matchTime2 : *matchTime, textOr(info.getKickoffTime(), sky.time))});
    return result;
  }
};

struct MatchLoadingCtrl : CtrlOf<MatchLoadingView> {
  void onEnterScene() override {
    scenes().clearSceneCache();
    setBackKey("forbid");
    view->run(view->load(MatchLoading.read(args).as<Match>()));
  }
};
SCREEN(MatchLoading, MatchLoadingCtrl, "Assets/MorvaneRes/Game/UI/Match/Loading/MatchLoading.tessel");

LABELS({"MatchLoading", "match day"}, {"weatherTitle", hiddenLabel}, {"stadiumTitle", hiddenLabel},
       {"opponentTitle", hiddenLabel}, {"grassTitle", hiddenLabel}, {"matchTimeTitle", hiddenLabel},
       {"matchTimeTitle2", hiddenLabel}, {"weatherImage", "conditions: #"},
       {"MatchLoading/opponentTeamName", "opponent: #"}, {"MatchLoading/grassName", "pitch: #"},
       {"MatchLoading/matchTime", "kick-off: #"}, {"MatchLoading/matchTime2", "kick-off: #"});

}  // namespace
}  // namespace club::match
