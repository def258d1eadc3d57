// Shares a screenshot or a poster about the club.
#include <algorithm>
#include <cmath>
#include <ctime>

#include "core/Config.h"
#include "core/Edition.h"
#include "core/Format.h"
#include "core/Lang.h"
#include "core/Tables.h"
#include "features/sharing/Capture.h"
#include "features/sharing/ShareDialog.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/ShareButton.h"
#include "game/team/FlatPitch.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Files.h"
#include "host/Host.h"
#include "host/Picture.h"
#include "host/Stage.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "tessel/Request.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/addPart.h"

namespace club::sharing {
namespace {

constexpr Endpoint playerShareInfo{"player/shareInfo"};

// `longText` and `shortText` are written on the picture. `message` accompanies it.
struct Occasion {
  std::string_view name;
  const char *longText, *shortText, *message;
};
constexpr Occasion occasions[] = {
    {"Default", "share_long_signing", "share_short_signing", "share_text_signing"},
    {"GachaTen", "share_long_signing", "share_short_signing", "share_text_signing"},
    {"GachaFW", "share_long_forward", "share_short_signing", "share_text_signing"},
    {"GachaMF", "share_long_midfielder", "share_short_signing", "share_text_signing"},
    {"GachaDF", "share_long_defender", "share_short_signing", "share_text_signing"},
    {"GachaGK", "share_long_goalkeeper", "share_short_signing", "share_text_signing"},
    {"PlayerLetter", "share_long_letter", "share_short_signing", "share_text_signing"},
    {"Court", "share_long_ground", "share_short_club", "share_text_ground"},
    {"HomeMain", "share_long_club", "share_short_club", "share_text_club"}};
constexpr std::string_view wholeClub = "HomeMain";

constexpr Size posterSize{750, 2048};  // pixels
constexpr int codeModuleSize = 4;
constexpr size_t maxPictureCount = 20;
constexpr double pitchY = 30, pitchYBelowGuild = 5;

struct ShareScreenshot : View {
  Ui<Text> descLong{this, "descLong"}, descShort{this, "descShort"};
};

struct ShareArenaItem : View {
  Ui<Node> lightObj{this, "lightObj"}, grayObj{this, "grayObj"};
  Ui<Text> numTxt{this, "numTxt"}, season{this, "season"};

  void initView(const Value& arena) {
    const int championships = arena["champCnt"].toint();
    lightObj->show(championships > 0);
    grayObj->show(championships <= 0);
    numTxt->set(championships > 0 ? trans("share_champion", championships) : "");
    season->set(trans("season_pass", arena["seasons"].toint()));
  }
};

struct ShareHomeScreenshot : View {
  Ui<Text> createTime{this, "createTime"}, server{this, "server"}, playerName{this, "playerName"},
      guild{this, "union"};
  Ui<Text> ladderRank{this, "ladderRank"}, ladderHonor{this, "ladderHonor"};
  Ui<Text> leagueLevel{this, "leagueLevel"}, leaguePercent{this, "leaguePercent"};
  Ui<Node> leagueObj{this, "leagueObj"};
  Ui<Node> formationTrans{this, "formationTrans"};
  Ui<team::FlatPitch> initArea{formationTrans, "initArea"};
  Ui<Text> formationName{formationTrans, "formationName"}, power{formationTrans, "power"};
  Ui<ShareArenaItem> silver{this, "arena1"}, gold{this, "arena2"}, black{this, "arena3"},
      platinum{this, "arena4"};

  void initView(const Value& club) {
    const bool hasGuild = !club["guild"].text().empty();
    createTime->set(formatTimestamp("calendar_time", club["c_t"]));
    server->set(trans("share_create", club["displayId"].text() + " " + club["sid"].text()));
    playerName->set(trans("share_name", sanitizedUserText(club["name"].text())));
    guild->set(hasGuild ? trans("share_union", sanitizedUserText(club["guild"].text())) : "");
    formationTrans->position.y = hasGuild ? pitchYBelowGuild : pitchY;
    ladderRank->set(club["ladderRank"]);
    ladderHonor->set(club["ladderSeasonScore"]);
    showLeague(club["league"]);
    showLineUp();
    const Value arena = club["arena"];
    silver->initView(arena["silver"]);
    gold->initView(arena["gold"]);
    black->initView(arena["black"]);
    platinum->initView(arena["platinum"]);
  }

  void showLeague(const Value& league) {
    const int level = league["diff"].toint();
    const double rank = league.has("pos") ? league["pos"].num() + 1 : 0, clubCount = league["total"].num();
    leagueObj->show(level > 0);
    for (const auto& [each, row] : tables()["League"].entries())
      addPart<Node>(*leagueObj, "leagueLine" + each.text())->show(each.toint() == level);
    leagueLevel->set(level > 0 ? trans("league_leagueLevel", level) : trans("share_leagueNone"));
    leaguePercent->set(trans("share_league_percent", rank > 0 && clubCount > 0
                                                         ? std::floor((clubCount - rank) * 100 / clubCount)
                                                         : 0));
  }

  void showLineUp() {
    const Value team = PlayerTeamsModel().getCurrentTeam(), formation = team["formationID"];
    initArea->initView(team, [&](const Value& pcid) { return CardModel::owned(pcid, team); });
    formationName->set(trans("share_formation", getFormationNameById(formation)));
    power->set(trans("share_power", getTotalPower(team)));
  }
};

// Returns a timestamp that shows the server's time (UTC+8) when formatted as local time.
double linkTime() {
  constexpr double serverTimeOffset = 8 * secondsPerHour;
  const auto now = static_cast<std::time_t>(hostTime().unixTime);
  std::tm local{};
  localtime_r(&now, &local);
  return static_cast<double>(now) + serverTimeOffset - static_cast<double>(local.tm_gmtoff);
}

// Returns the link in the QR code, which opens the game's web page.
std::string getColdUpdateURL() {
  const Value server = stored::CurrentServer.get();
  const std::pair<const char*, Value> query[] = {{"bichannel", natevt().trig(native::SDK_GetChannel)},
                                                 {"pid", PlayerInfoModel().getID()},
                                                 {"channel", stored::Channel.get()},
                                                 {"serverID", server["id"]},
                                                 {"platform", host().options().platform},
                                                 {"time", linkTime()}};
  std::string link = withTrailingSlash(config().gameServerUrl) + "external/share";
  char separator = '?';
  for (const auto& [name, value] : query) {
    link += separator + std::string(name) + '=' + encodeURI(value.text());
    separator = '&';
  }
  return link;
}

std::string takePicture(const Node& node, Size size) {
  Picture shot = screenshotOf(node, static_cast<int>(size.width), static_cast<int>(size.height));
  if (Edition().addsQrCodes) {
    const Picture code = qrCode(getColdUpdateURL(), codeModuleSize);
    shot.paste(code, 0, shot.height - code.height);
  }
  const DateTime now = dateTimeOf();
  const std::string name = format("share%02d%02d%02d", now.hour, now.minute, now.second);
  if (!files().write(screenshotFolder, name, shot.toJpeg(), "jpg")) return "";
  files().deleteAllButNewest(screenshotFolder, maxPictureCount);
  return files().path(screenshotFolder, name, "jpg");
}

Task<> share(std::string occasionName, std::string footballer) {
  const auto* found = std::ranges::find(occasions, occasionName, &Occasion::name);
  const Occasion& occasion = found == std::end(occasions) ? occasions[0] : *found;

  std::string picture;
  if (occasion.name == wholeClub) {
    const Reply club = co_await playerShareInfo();
    if (!club.success) co_return;
    const auto poster = addPart<ShareHomeScreenshot>(stage().root(), "shareHome");
    poster->initView(club.val);
    picture = takePicture(*poster, posterSize);
    poster->destroy();
  } else {
    const auto caption = addPart<ShareScreenshot>(stage().root(), "shareScreen");
    caption->descLong->set(trans(occasion.longText, footballer));
    caption->descShort->set(trans(occasion.shortText));
    picture = takePicture(stage().root(), screenshotSize);
    caption->destroy();
  }
  send(ShareRenderComplete);
  if (!picture.empty()) showShareDialog({trans("share_title"), trans(occasion.message), picture});
}
ROUTE(Share, share);

}  // namespace
}  // namespace club::sharing
